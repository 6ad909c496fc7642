/*
 * Tells normal units from others by an id limit kept among the common values, and looks up level
 * totals.
 */
#include "shared/masters/UnitMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/AttributeMaster.h"
#include "shared/masters/CommonValueMaster.h"

using namespace Shared;

MASTER(AttributeMaster)
MASTER(UnitMaster)
MASTER(UnitExpMaster)

namespace Shared {

// The limit itself is included: with a limit of 5, unit 5 is normal and unit 6 is not.
bool UnitMaster::IsNormalUnit() const { return Id <= GetValue(CommonValueType::AvailableLatestNormalUnitId); }

std::optional<int> UnitExpMaster::LevelToExp(int level) {
    auto row = GetOrDefault(level);
    return row ? std::optional(row->TotalExp) : std::nullopt;
}

} // namespace Shared
