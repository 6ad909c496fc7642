#pragma once
#include "shared/player/UserRecords.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct ILiveService : Interface {
    static constexpr std::string_view Name = "ILiveService";

    COMMAND(StartTrainingLiveAsync, void(int chartId))

    METHOD(CheckUnlockedVanticDifficultyAsync, bool(int chartId))

    METHOD(GetHighScoreData, std::pair<HighScoreResponse, std::optional<TopMusicData>>(int64_t userId))
    METHOD(GetTotalRatingAsync, int(int64_t userId))
    /// The best solo scores by season and chart.
    METHOD(GetRatingAsync, OrderedMap<int, OrderedMap<int, int>>(std::vector<int> ratingIds))

    /// For a play that ends without reward.
    COMMAND(SaveDJSimulatorMusicAsync, void(int64_t playIdx, std::vector<int> musicIds))
};

} // namespace Shared
