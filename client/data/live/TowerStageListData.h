#pragma once
#include "client/Namespace.h"
#include "engine/core/Enum.h"
#include "shared/masters/TowerMaster.h"

namespace Zav {

ENUM(TowerStageStatus, Cleared, Available, Locked)

/// A floor of a tower, as the player sees it.
struct TowerStageListData {
    TowerStageMaster::Row Master;
    int HighScore = 0;
    TowerStageStatus Status = TowerStageStatus::Available;
};

} // namespace Zav
