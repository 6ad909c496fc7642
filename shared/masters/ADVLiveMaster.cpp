/*
 * Turns the ids in a story live's row into what the live needs: its option preset, its cards and
 * its club. The cards are built anew on each call from the deck rows that share DeckId.
 */
#include "shared/masters/ADVLiveMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/OptionPresetMaster.h"
#include "shared/masters/QuestDeckMasters.h"
#include "shared/player/Card.h"

using namespace Shared;

MASTER(ADVLiveMaster)
MASTER(ADVLiveDeckMaster)

namespace Shared {

RowOf<OptionPresetMaster> ADVLiveMaster::Option() const { return OptionPresetMaster::Get(OptionPresetId); }

std::vector<std::shared_ptr<Card>> ADVLiveMaster::GetCards() const {
    auto rows = ADVLiveDeckMaster::Where([this](auto& row) { return row->Id == DeckId; }).ToList();
    // The position in the deck comes from Order, not from the table; the stable sort keeps the
    // table's sequence where Order is equal.
    std::ranges::stable_sort(rows, {}, [](auto& row) { return row->Order; });
    std::vector<std::shared_ptr<Card>> cards;
    for (auto& row : rows)
        cards.push_back(Card::CreatePerfectCard(row->CardId, row->IllustType));
    return cards;
}

std::shared_ptr<Club> ADVLiveMaster::GetClub() const {
    return QuestClubDeckMaster::CreateClub(ClubDeckId, ClubFormationId);
}

RowOf<CardMaster> ADVLiveDeckMaster::Card() const { return CardMaster::Get(CardId); }

} // namespace Shared
