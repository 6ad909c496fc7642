#include "client/data/saves/NewEntrySaveData.h"

#include "client/data/Term.h"
#include "shared/masters/ExchangeMaster.h"
#include "shared/masters/TowerMaster.h"

using namespace Zav;

TYPE_NAME(TowerSelectSaveData)
TYPE_NAME(ExchangeShopListSaveData)

namespace Zav {

namespace {

template <class Master> std::vector<int> GetIdsInTerm() {
    std::vector<int> ids;
    for (const auto& row : Master::GetList())
        if (IsValidTerm(*row))
            ids.push_back(row->Id);
    return ids;
}

} // namespace

std::vector<int> TowerSelectSaveData::ValidIds() const { return GetIdsInTerm<TowerMaster>(); }
std::vector<int> ExchangeShopListSaveData::ValidIds() const { return GetIdsInTerm<ExchangeMaster>(); }

} // namespace Zav
