#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"

namespace Shared {
struct GachaRouletteMaster;
struct MissionDetailMaster;
} // namespace Shared

namespace Zav {

/// Opens the popup with the details of a reward, or plays its movie. Does nothing for categories without details, or
/// for a song that is not available. `beginnerMission` adds that mission's button to popups that support it.
Task<> ShowRewardDetailAsync(RewardCategory category, int id, RowOf<MissionDetailMaster> beginnerMission = nullptr);

/// The same for an entry of a roulette with `totalSteps` steps.
Task<> ShowRouletteDetailAsync(RowOf<GachaRouletteMaster> master, int totalSteps);

} // namespace Zav
