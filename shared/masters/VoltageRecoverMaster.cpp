#include "shared/masters/VoltageRecoverMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(VoltageRecoverMaster)

namespace Shared {

VoltageRecoverMaster::Row VoltageRecoverMaster::GetByCount(StaminaCategory category, int count) {
    Row last;
    for (const Row& row :
         Where([=](auto& row) { return row->Category == category && row->MinRecoveredCount <= count; }))
        last = row;
    if (!last)
        throw Error("diamonds do not restore the stamina " + ToText(category));
    return last;
}

} // namespace Shared
