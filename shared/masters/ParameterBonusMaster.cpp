/*
 * Adds a bonus to one of three parameters or to all of them, on top of what is already there.
 */
#include "shared/masters/ParameterBonusMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(ParameterBonusMaster)

namespace Shared {

void ParameterBonusMaster::AddTo(std::array<int, 3>& percents) const {
    // Target 2 raises `percents[1]`; a target above 3 changes nothing.
    for (int i = 0; i < int(percents.size()); ++i)
        if (TargetId < 1 || TargetId == i + 1)
            percents[size_t(i)] += Value;
}

} // namespace Shared
