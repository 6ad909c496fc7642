#pragma once
#include "client/Namespace.h"
#include "shared/live/MusicRecords.h"
#include "shared/masters/ChartMaster.h"

// Which songs are suggested after a live.
namespace Zav {

class ChartModel;

struct RecommendMusicSelector {
    /// The server's suggestions, then the client's own, up to `count`. There are fewer when no rule finds another song.
    static std::vector<RecommendMusicInfo> Fill(const ChartMaster& originalChart,
                                                std::vector<RecommendMusicInfo> serverInfoList, size_t count);
};

/// The ways in which a chart pays out diamonds.
enum class ObtainableCategory { Score, FullCombo, ClearCount };

struct ObtainableRewardMusicInfo {
    int MusicId = 0; ///< 0 when no song has such diamonds left
    ObtainableCategory Category{};
};

/// The model may be null.
bool HasObtainableDiamond(const ChartModel* chartModel, ObtainableCategory category);
/// A random song with diamonds left for each category. Owned songs that were not just played or picked come first.
std::vector<ObtainableRewardMusicInfo> GetMusicsGroupedByCategory(const ChartMaster& originalChart);

} // namespace Zav
