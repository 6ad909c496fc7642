/*
 * Looks up the total experience of a unit level.
 */
#include "shared/masters/UnitExpMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(UnitExpMaster)

namespace Shared {

std::optional<int> UnitExpMaster::LevelToExp(int level) {
    auto row = GetOrDefault(level);
    // A level without a row gives an empty result, not 0.
    return row ? std::optional(row->TotalExp) : std::nullopt;
}

} // namespace Shared
