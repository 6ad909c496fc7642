#pragma once
#include "client/Namespace.h"
#include "shared/live/MusicRecords.h"
#include "shared/masters/ChartMaster.h"

// Selects the songs to recommend after a live.
namespace Zav {

class ChartModel;

struct RecommendMusicSelector {
    /// Returns the server's recommendations, then the client's own, up to `count`. There are fewer when no rule finds
    /// another song.
    static std::vector<RecommendMusicInfo> Fill(const ChartMaster& originalChart,
                                                std::vector<RecommendMusicInfo> serverInfoList, size_t count);
};

/// The ways to earn diamonds on a chart.
enum class ObtainableCategory { Score, FullCombo, ClearCount };

struct ObtainableRewardMusicInfo {
    int MusicId = 0; ///< 0 when no song has such diamonds left
    ObtainableCategory Category{};
};

/// Returns false for a null model.
bool HasObtainableDiamond(const ChartModel* chartModel, ObtainableCategory category);
/// Returns a random song with diamonds left for each category. Owned songs that were not just played or recommended are
/// preferred.
std::vector<ObtainableRewardMusicInfo> GetMusicsGroupedByCategory(const ChartMaster& originalChart);

} // namespace Zav
