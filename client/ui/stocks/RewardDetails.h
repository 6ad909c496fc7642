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

/// Opens the popup that explains a reward, or plays its movie. Does nothing for kinds without details, or for a song
/// outside of its term. `beginnerMission` adds that mission's button to popups that can show one.
Task<> ShowRewardDetailAsync(RewardCategory category, int id, RowOf<MissionDetailMaster> beginnerMission = nullptr);

/// The same for an entry of a roulette with `totalSteps` steps.
Task<> ShowRouletteDetailAsync(RowOf<GachaRouletteMaster> master, int totalSteps);

} // namespace Zav
