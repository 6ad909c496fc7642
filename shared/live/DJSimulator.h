#pragma once
#include "engine/core/DateTime.h"
#include "engine/core/Fields.h"
#include "engine/core/OrderedMap.h"
#include "shared/live/Enums.h"

// The client's reports about a set that was played in the DJ simulator.

namespace Shared {

struct DJSimulatorButtonActionLog {
    DJSimulatorInputPhase phase = DJSimulatorInputPhase::Pressed;
    DJButtonType type = DJButtonType::SE;
    DJSimulatorSE seEnum = DJSimulatorSE::None;
    LiveSECategory seCategory = LiveSECategory::None;
    int effectType = 0;
    float effectParameter = 0;
    int64_t timestamp = DateTime::UtcNow().UnixMilliseconds();

    FIELDS(phase, type, seEnum, seCategory, effectType, effectParameter, timestamp)
};

/// The player's actions during one song.
struct DJSimulatorLogRequest {
    int64_t PlayIdx = 0;
    int MusicId = 0;
    std::vector<DJSimulatorButtonActionLog> ActionLogs;

    FIELDS(PlayIdx, MusicId, ActionLogs)
};

struct DJSimulatorFinishRequest {
    int64_t PlayIdx = 0;
    std::vector<int> MusicIds;
    OrderedMap<int, int> ClubItemIds;
    bool IsEnded = false;

    FIELDS(PlayIdx, MusicIds, ClubItemIds, IsEnded)
};

} // namespace Shared
