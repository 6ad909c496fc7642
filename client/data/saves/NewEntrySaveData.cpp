/*
 * Supplies the ids of the towers and shops that are present now, which the records compare with
 * what the player has seen.
 */
#include "client/data/saves/NewEntrySaveData.h"

#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "shared/masters/TowerMaster.h"
#include "shared/masters/TutorialMasters.h"
#include "shared/outgame/ExchangeRules.h"

using namespace Zav;

TYPE_NAME(TowerSelectSaveData)
TYPE_NAME(ExchangeShopListSaveData)

namespace Zav {
namespace {

bool AreTowersOutOfReach() {
    // Only a lock by rank puts the towers out of reach. With a lock value of 30, level 29 is too
    // low and 30 is enough. Without such a row, or without player data, they count as within
    // reach.
    const auto lock = TutorialButtonMaster::FirstOrDefault(
        [](const auto& row) { return row->ButtonType == TutorialButtonType::LiveSelect_Tower; });
    return lock && lock->BlockType == TutorialButtonBlockType::Rank && Player::Data() &&
           Player::Data()->Profile->Level.Value < lock->Value;
}

} // namespace

std::vector<int> TowerSelectSaveData::ValidIds() const {
    if (AreTowersOutOfReach())
        return {};
    std::vector<int> ids;
    for (const auto& tower : TowerMaster::GetList())
        if (IsValidTerm(*tower))
            ids.push_back(tower->Id);
    return ids;
}

std::vector<int> ExchangeShopListSaveData::ValidIds() const {
    std::vector<int> ids;
    for (const auto& shop : GetOpenShops(DateTimeHelper::Now()))
        ids.push_back(shop->Id);
    return ids;
}

} // namespace Zav
