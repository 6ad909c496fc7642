/*
 * Supplies the texts of roulette results, checks a player's choice of featured cards and looks up
 * the files of result effects. Roulette results come in two kinds: stock presents borrow their
 * texts from the stock, while the others fill a game text with a number.
 */
#include "shared/masters/GachaDrawMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/CardMaster.h"

using namespace Shared;

MASTER(GachaDrawMaster)
MASTER(GachaRouletteMaster)
MASTER(AuditionGachaResetMaster)
MASTER(GachaExtraBonusGroupMaster)
MASTER(GachaExtraBonusDetailMaster)
MASTER(RemasterGachaPickupMaster)
MASTER(RemasterGachaMemberMaster)
MASTER(GachaEffectMaster)
MASTER(RandomStockMaster)

namespace Shared {

std::string GachaRouletteMaster::GetName() const {
    switch (Type) {
    case GachaRouletteType::PickUpUp:
        return Format(DefinedGameTextType::GachaRoulettePickUpUpItemName, EffectValue);
    case GachaRouletteType::RarityUp:
        return Format(DefinedGameTextType::GachaRouletteRarityUpItemName, EffectValue);
    case GachaRouletteType::StockPresent:
        return StockMaster::Get(TargetId)->Name;
    }
    // Reached for a type outside the enum, such as the 0 of a row whose Type was never set.
    return "";
}

std::string GachaRouletteMaster::GetDescription(int totalSteps) const {
    return IsStock() ? StockMaster::Get(TargetId)->Summary
                     : Format(DefinedGameTextType::GachaRouletteItemDescription, totalSteps);
}

GachaExplanationWordMaster::Row RemasterGachaPickupMaster::ConfirmedExplanationWord() const {
    return GachaExplanationWordMaster::GetOrDefault(ConfirmedExplanationWordId);
}

// A 0 stands for an empty slot. With an Amount of 3, {11, 12, 13} passes, while {11, 0, 13} and
// {11, 12} fail. Repeated cards aren't checked here.
bool RemasterGachaPickupMaster::IsMaxSelected(std::span<const int> selectedCards) const {
    return int(selectedCards.size()) == Amount && std::ranges::find(selectedCards, 0) == selectedCards.end();
}

RowOf<CardMaster> RemasterGachaMemberMaster::Card() const { return CardMaster::Get(CardId); }

std::pair<std::string, std::string> GachaEffectMaster::GetEffectFileNames(int effectId) {
    // 0 means no effect and must return before the lookup, since the row is used below without a
    // null check.
    if (effectId == 0)
        return {};
    auto row = Get(effectId);
    return {row->ImageEffectFileName, row->SoundEffectFileName};
}

} // namespace Shared
