/*
 * Draws the current page model as a title, a grid of song icons and a sorted list of entries. A
 * new model, the sort button and the score toggle all lead to Render, which sets up everything
 * again from the current state. Presses in the cells are passed on as streams, and nothing is
 * deleted or reported here.
 */
#include "client/scenes/club/guestbook/ScoreLogView.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/music/MedleyIconGrid.h"
#include "client/ui/music/MusicSelectParts.h"
#include "framework/helpers/EnumHelper.h"

COMPONENT(Zav::ScoreLogView)

namespace Zav {

Task<> ScoreLogView::InitializeAsync(ScoreLogViewContext context) {
    Initialize(std::make_shared<const ScoreLogViewContext>(context));
    AddSE(_sortButton->OnClick()).Subscribe([this] {
        _sortType =
            _sortType == ScoreLogSortType::RegisterDate ? ScoreLogSortType::Score : ScoreLogSortType::RegisterDate;
        Render();
    });
    co_await _scoreToggleButton->InitializeAsync();
    _scoreToggleButton->OnChange().Subscribe([this] { Render(); }).AddTo(*this);
}

void ScoreLogView::SetData(std::shared_ptr<ScoreLogModel> model) {
    _model = std::move(model);
    Render();
}

// Asks the model for a newly sorted copy each time, so it can be called again after any change.
void ScoreLogView::Render() {
    _sortTypeText->SetText(Zarodor::Helpers::EnumHelper::GetName(_sortType));
    _setListName->gameObject().SetActive(_model != nullptr);
    _medleyGrid->gameObject().SetActive(_model != nullptr);
    // The list is still set here, because the entries of the previous page would otherwise stay
    // visible.
    if (!_model)
        return SetList(std::vector<DJBoothScoreLog>());
    _medleyGrid->SetData(_model->Musics, false, false);
    PlayMarquee(*_setListName, _model->Title, _nameCanceller.Token());
    SetList(_model->GetLogs(_sortType, _scoreToggleButton->CurrentType()));
}

void ScoreLogView::ListenTo(ScoreLogListCell& cell) {
    cell.OnPressedDelete().Subscribe([this](const DJBoothScoreLog& log) { _onPushDelete.Publish(log); });
    cell.OnPressedReport().Subscribe([this](const DJBoothScoreLog& log) { _onPushReport.Publish(log); });
}

} // namespace Zav
