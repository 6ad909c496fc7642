#include "shared/masters/RaidBossMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/RaidSpecialBossMaster.h"

using namespace Shared;

MASTER(RaidBossMaster)

namespace Shared {

bool RaidBossMaster::IsSpecial() const {
    return RaidSpecialBossMaster::Any(
        [this](auto& special) { return std::ranges::find(special->BossIds, Id) != special->BossIds.end(); });
}

bool RaidBossMaster::IsIncreaseHpMode() const {
    return GetValue(IsSpecial() ? CommonValueType::RaidEventSpecialBossHpMode : CommonValueType::RaidEventHpMode) == 1;
}

} // namespace Shared
