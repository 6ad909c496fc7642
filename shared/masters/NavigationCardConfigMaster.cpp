/*
 * Decodes the bit flags that a card's row stores for each stack count into a list of functions.
 */
#include "shared/masters/NavigationCardConfigMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/CardMaster.h"

using namespace Shared;

MASTER(NavigationCardConfigMaster)

namespace Shared {

std::vector<NavigationCardUnlockFunctionCategory>
NavigationCardConfigMaster::GetUnlockFunctionsByStackCount(int stackCount) const {
    std::vector<NavigationCardUnlockFunctionCategory> functions;
    // Each entry must be complete, as nothing carries over from lower counts. An entry of 5
    // matches functions valued 1 or 4; a count outside the list yields `None`.
    if (stackCount >= 0 && size_t(stackCount) < UnlockFunctionsByStackCount.size())
        for (auto function : ValuesOf<NavigationCardUnlockFunctionCategory>())
            if (UnlockFunctionsByStackCount[size_t(stackCount)] & int(function))
                functions.push_back(function);
    if (functions.empty())
        functions.push_back(NavigationCardUnlockFunctionCategory::None);
    return functions;
}

RowOf<CardMaster> NavigationCardConfigMaster::Card() const { return CardMaster::Get(CardId); }

} // namespace Shared
