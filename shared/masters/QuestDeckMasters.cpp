/*
 * Builds the cards and the club that a quest block prescribes. A deck can span several rows with
 * the same Id, one for each card or club item, so both functions collect rows by that Id instead
 * of looking up a single one.
 */
#include "shared/masters/QuestDeckMasters.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/player/Card.h"
#include "shared/player/Club.h"

using namespace Shared;

MASTER(QuestDeckMaster)
MASTER(QuestClubDeckMaster)

namespace Shared {

std::vector<std::shared_ptr<Card>> QuestDeckMaster::CreateCards(int deckId) {
    auto rows = Where([=](auto& row) { return row->Id == deckId; }).ToList();
    std::ranges::stable_sort(rows, {}, [](const Row& row) { return row->Order; });
    std::vector<std::shared_ptr<Card>> cards;
    for (const Row& row : rows)
        cards.push_back(Card::CreatePerfectCard(row->CardId, row->IllustType));
    return cards;
}

std::shared_ptr<Club> QuestClubDeckMaster::CreateClub(int clubDeckId, int formationId) {
    std::shared_ptr<Club> club;
    for (auto& row : Where([=](auto& row) { return row->Id == clubDeckId; })) {
        // The club is only created at the first matching row, so it stays null for an id without
        // rows.
        if (!club)
            club = std::make_shared<Club>(Club{.FormationId = formationId});
        // If two rows name the same `SpotId`, the later one replaces the earlier.
        club->Items[row->SpotId] = ClubItem::CreatePerfectClubItem(row->ItemId, row->EffectIndex);
    }
    return club;
}

} // namespace Shared
