#pragma once
#include "client/Namespace.h"

#include <cstdint>
#include <span>

namespace Zav {

class ChartModel;
struct LiveStartInfo;

/// Reports to the server what happens with the songs it recommends after a live.
struct RecommendMusicAction {
    /// The player has taken one of them, after the live that is given.
    static void SendKPIData(int reasonId, const ChartModel& chart, const LiveStartInfo& liveStartInfo);
    /// Three digits for each reason, the first one in front. Six have room.
    static int64_t ReasonListToNumber(std::span<const int> reasonIds);
};

} // namespace Zav
