#include "client/data/saves/NewEntrySaveData.h"

#include "client/data/Term.h"
#include "shared/masters/TowerMaster.h"
#include "shared/outgame/ExchangeRules.h"

using namespace Zav;

TYPE_NAME(TowerSelectSaveData)
TYPE_NAME(ExchangeShopListSaveData)

namespace Zav {

std::vector<int> TowerSelectSaveData::ValidIds() const {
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
