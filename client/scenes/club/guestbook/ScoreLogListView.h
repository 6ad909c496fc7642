#pragma once
#include "client/scenes/club/guestbook/ScoreLogModel.h"
#include "engine/core/Stream.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

class Indicator;
class ScoreLogView;
struct ScoreLogViewContext;

/// Turns the pages of a guest book, and deletes and reports its entries.
class ScoreLogListView : public Component {
  public:
    /// Once. Shows the first page.
    Task<> SetDataAsync(std::vector<DJBoothScoreLog> scoreLogs, ScoreLogViewContext context);
    /// Whether the player has sent a report. Fails when the server refuses it.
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
