/*
 * Starts and finishes solo and DJ simulator lives, starts training lives, unlocks difficulties,
 * and reads scores and ratings. The DJ simulator has its own start, log and finish calls, and
 * SaveDJSimulatorMusicAsync covers a play that gets no reward. A training start sends only the
 * chart and returns void, so it yields no start data.
 */
#pragma once
#include "shared/live/ClearInfo.h"
#include "shared/live/DJSimulator.h"
#include "shared/live/LiveFinish.h"
#include "shared/live/LiveResult.h"
#include "shared/live/LiveStart.h"
#include "shared/live/MusicRecords.h"
#include "shared/player/UserRecords.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct ILiveService : Interface {
    static constexpr std::string_view Name = "ILiveService";

    // Returns the same type as StartDJSimulatorAsync, but the finish requests differ: FinishAsync
    // takes a LiveFinishRequest, FinishDJSimulatorAsync a DJSimulatorFinishRequest.
    COMMAND(StartSoloLiveAsync, LiveStartResponse(LiveStartRequest request))
    COMMAND(StartTrainingLiveAsync, void(int chartId))
    COMMAND(FinishAsync, LiveResult(LiveFinishRequest request))

    METHOD(CheckUnlockedVanticDifficultyAsync, bool(int chartId))
    COMMAND(UnlockVanticDifficultyAsync, UnlockVanticDifficultyResponse(int chartId))

    /// The results of friends.
    METHOD(GetFriendScoreAsync, std::vector<UserClearInfo>(int chartId))
    METHOD(GetHighScoreData, std::pair<HighScoreResponse, std::optional<TopMusicData>>(int64_t userId))
    METHOD(GetTotalRatingAsync, int(int64_t userId))
    /// The best solo scores by season and chart.
    METHOD(GetRatingAsync, OrderedMap<int, OrderedMap<int, int>>(std::vector<int> ratingIds))

    COMMAND(StartDJSimulatorAsync, LiveStartResponse(int voltageUseCount, int deckId, int setlistId))
    /// Sent while the next song plays.
    QUIET_COMMAND(LogDJSimulatorPlayAsync, void(DJSimulatorLogRequest request))
    /// For a play that ends without a reward.
    COMMAND(SaveDJSimulatorMusicAsync, void(int64_t playIdx, std::vector<int> musicIds))
    COMMAND(FinishDJSimulatorAsync, LiveResult(DJSimulatorFinishRequest request))
};

} // namespace Shared
