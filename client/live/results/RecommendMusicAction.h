#pragma once
#include "client/Namespace.h"

#include <cstdint>
#include <span>

namespace Zav {

class ChartModel;
struct LiveStartInfo;

/// Reports to the server how the player uses the songs recommended after a live.
struct RecommendMusicAction {
    /// Reports that the player chose a recommended song after the given live.
    static void SendKPIData(int reasonId, const ChartModel& chart, const LiveStartInfo& liveStartInfo);
    /// Packs up to six reason ids into one number, three digits each, the first one in front.
    static int64_t ReasonListToNumber(std::span<const int> reasonIds);
};

} // namespace Zav
