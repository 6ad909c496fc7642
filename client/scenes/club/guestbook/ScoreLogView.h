/*
 * A list of guest book entries whose cells share one read-only context. The owner initializes it
 * once, then sets a model for each page and listens to the two streams to act on an entry. The
 * view holds the sort order itself, and the model only supplies the entries.
 */
#pragma once
#include "client/scenes/club/guestbook/ScoreLogModel.h"
#include "client/ui/club/ScoreLogListCell.h"

namespace Zav {

class LoopText;
class MedleyIconGrid;
class ScoreToggleButton;

/// One page of a guest book.
class ScoreLogView : public Zarodor::List::VerticalGridListManager<ScoreLogListCell, DJBoothScoreLog,
                                                                   std::shared_ptr<const ScoreLogViewContext>> {
  public:
    using Base = Zarodor::List::VerticalGridListManager<ScoreLogListCell, DJBoothScoreLog,
                                                        std::shared_ptr<const ScoreLogViewContext>>;

    Task<> InitializeAsync(ScoreLogViewContext context);
    /// With null the list is empty.
    void SetData(std::shared_ptr<ScoreLogModel> model);
    // Must be called after an entry was removed from the model, since the list works on a copy of
    // the entries.
    void Render();

    // These publish the entry whose button was pressed.
    const Stream<DJBoothScoreLog>& OnPushDelete() const { return _onPushDelete; }
    const Stream<DJBoothScoreLog>& OnPushReport() const { return _onPushReport; }

    MORE_FIELDS(Base, _setListName, _sortButton, _sortTypeText, _medleyGrid, _scoreToggleButton)

  protected:
    void ListenTo(ScoreLogListCell& cell) override;

  private:
    Ptr<LoopText> _setListName;
    Ptr<Button> _sortButton;
    Ptr<Label> _sortTypeText;
    Ptr<MedleyIconGrid> _medleyGrid;
    Ptr<ScoreToggleButton> _scoreToggleButton;

    // Belongs to the view and not to the model, so the chosen order stays when another page is
    // set.
    ScoreLogSortType _sortType = ScoreLogSortType::RegisterDate;
    // Null until SetData is called, and again when SetData is given null.
    std::shared_ptr<ScoreLogModel> _model;
    Subject<DJBoothScoreLog> _onPushDelete, _onPushReport;
    Zarodor::AutoCancellationTokenSource _nameCanceller{*this};
};

} // namespace Zav
