#pragma once
#include "client/data/live/LiveMode.h"

namespace Zav {

class LiveModel;

/// The current grade run: charts that are played one after another with the same HP.
struct GradeData {
    std::vector<std::shared_ptr<LiveStartInfo>> StartInfos;  ///< one for each chart
    std::vector<std::shared_ptr<Zav::LiveModel>> LiveModels; ///< by chart; null until it is played
    std::shared_ptr<const GradeMusicListMaster> gradeMaster;
    int Life = 1000;    ///< carried from chart to chart
    int MusicCount = 0; ///< the index of the current chart
    int64_t PlayId = 0;
    std::shared_ptr<Zav::LiveModel> LiveModel; ///< the totals over all charts

    /// The live of the current chart. Valid while a run is prepared.
    const std::shared_ptr<LiveStartInfo>& CurrentStartInfo() const { return StartInfos.at(size_t(MusicCount)); }
    bool IsLastChart() const { return int(StartInfos.size()) == MusicCount + 1; }
    /// True at the last chart or when the life is used up. False without a run.
    bool IsEnd() const { return !StartInfos.empty() && (IsLastChart() || Life < 1); }

    /// Created on first use.
    static GradeData& Current();
    static void Reset();
    /// Records on the device that the player has reached the current chart.
    static void SaveDiscovery();
    /// The songs of a grade. Those that the player has never reached may be secret.
    static std::vector<LiveRunSong> GetSongs(const GradeMusicListMaster& grade);
};

} // namespace Zav
