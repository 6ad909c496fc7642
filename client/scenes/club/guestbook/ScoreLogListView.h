#pragma once
#include "client/scenes/club/guestbook/ScoreLogModel.h"
#include "engine/core/Stream.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

class Indicator;
class ScoreLogView;
struct ScoreLogViewContext;

/// Shows the pages of a guest book, and lets the player delete and report entries.
class ScoreLogListView : public Component {
  public:
    /// Call once. Shows the first page.
    Task<> SetDataAsync(std::vector<DJBoothScoreLog> scoreLogs, ScoreLogViewContext context);
    /// Returns whether the player has sent a report. Throws when the server refuses it.
    Task<bool> ReportCommentAsync(DJBoothScoreLog log);

    FIELDS(_scoreLogView, _prevArrow, _nextArrow, _indicator)

  private:
    Task<> DeleteAsync(DJBoothScoreLog log, bool isMySetlist);
    Task<bool> ConfirmDeletionAsync(DJBoothScoreLog log, bool isMySetlist);

    Ptr<ScoreLogView> _scoreLogView;
    Ptr<Button> _prevArrow, _nextArrow;
    Ptr<Indicator> _indicator;

    std::vector<std::shared_ptr<ScoreLogModel>> _pages;
    ReactiveProperty<int> _index;
};

} // namespace Zav
