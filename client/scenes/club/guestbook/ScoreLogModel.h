#pragma once
#include "client/Namespace.h"
#include "shared/masters/MusicMaster.h"
#include "shared/outgame/DJBooth.h"

namespace Zav {

ENUM(ScoreLogSortType, RegisterDate NAMED("In order of entry"), Score NAMED("By Score"))

/// A page of a guest book: the entries for the same songs in the same order.
class ScoreLogModel {
  public:
    /// The pages for these entries; the one with the latest entry is the first. Entries whose charts no longer exist
    /// are left out.
    static std::vector<std::shared_ptr<ScoreLogModel>> CreatePages(std::vector<DJBoothScoreLog> logs);

    /// At least one entry. The latest one names the page.
    explicit ScoreLogModel(std::vector<DJBoothScoreLog> logs);

    std::string Title;
    std::vector<MusicMaster::Row> Musics;

    std::vector<DJBoothScoreLog> GetLogs(ScoreLogSortType sortType, ScoreViewType viewType) const;
    void RemoveLog(const DJBoothScoreLog& log);

  private:
    std::vector<DJBoothScoreLog> _logs;
};

} // namespace Zav
