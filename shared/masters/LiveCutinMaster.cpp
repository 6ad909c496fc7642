/*
 * Applies MASTER to the cut-in tables, resolves conditions and recognises general cut-ins.
 */
#include "shared/masters/LiveCutinMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/ConditionMaster.h"

using namespace Shared;

MASTER(LiveCutinMaster)
MASTER(LiveCutinCardConditionMaster)

namespace Shared {

std::vector<RowOf<ConditionMaster>> LiveCutinMaster::Conditions() const {
    return GetRows<ConditionMaster>(ConditionIds);
}

bool LiveCutinMaster::IsGeneralCutIn() const {
    // Exactly one slot must be filled, no matter which: 0, 12, 0 passes, but 3, 12, 0 does not.
    return VoiceType == LiveVoiceType::CutInGeneral &&
           std::ranges::count_if(CharacterIds(), [](int id) { return id > 0; }) == 1;
}

} // namespace Shared
