#pragma once
#include "client/data/live/LiveStartInfo.h"

namespace Zav {

class LiveModel;

/// The grade run in progress: charts that are played one after another with the same HP.
struct GradeData {
    std::vector<std::shared_ptr<LiveStartInfo>> StartInfos;  ///< one for each chart
    std::vector<std::shared_ptr<Zav::LiveModel>> LiveModels; ///< likewise; null until a chart is played
    std::shared_ptr<const GradeMusicListMaster> gradeMaster;
    int Life = 1000;    ///< carried from chart to chart
    int MusicCount = 0; ///< the index of the chart that is played
    int64_t PlayId = 0;
    std::shared_ptr<Zav::LiveModel> LiveModel; ///< the total: every judgement of every chart

    /// The live of the current chart, while a run is prepared.
    const std::shared_ptr<LiveStartInfo>& CurrentStartInfo() const { return StartInfos.at(size_t(MusicCount)); }
    bool IsLastChart() const { return int(StartInfos.size()) == MusicCount + 1; }
    /// The last chart is reached, or the life is spent. False without a run.
    bool IsEnd() const { return !StartInfos.empty() && (IsLastChart() || Life < 1); }

    /// Created on first use.
    static GradeData& Current();
    static void Reset();
    /// Records on the device that the player has reached the current chart.
    static void SaveDiscovery();
};

} // namespace Zav
