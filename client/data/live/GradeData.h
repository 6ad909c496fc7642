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

    /// The last chart is reached, or the life is spent.
    bool IsEnd() const { return MusicCount + 1 >= int(StartInfos.size()) || Life < 1; }

    /// Created on first use.
    static GradeData& Current();
    static void Reset();
    /// Records on the device that the player has reached the current chart.
    static void SaveDiscovery();
};

} // namespace Zav
