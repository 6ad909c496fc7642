#pragma once
#include "client/Namespace.h"
#include "shared/masters/MusicMaster.h"
#include "shared/outgame/DJBooth.h"

namespace Zav {

ENUM(ScoreLogSortType, RegisterDate NAMED("In order of entry"), Score NAMED("By Score"))

/// A page of a guest book: the entries for one set list, with the same songs in the same order.
class ScoreLogModel {
  public:
    /// Creates the pages for these entries; the page with the latest entry comes first. Entries with missing charts are
    /// skipped.
    static std::vector<std::shared_ptr<ScoreLogModel>> CreatePages(std::vector<DJBoothScoreLog> logs);

    /// `logs` must not be empty. The title comes from the latest entry.
    explicit ScoreLogModel(std::vector<DJBoothScoreLog> logs);

    std::string Title;
    std::vector<MusicMaster::Row> Musics;

    std::vector<DJBoothScoreLog> GetLogs(ScoreLogSortType sortType, ScoreViewType viewType) const;
    void RemoveLog(const DJBoothScoreLog& log);

  private:
    std::vector<DJBoothScoreLog> _logs;
};

} // namespace Zav
