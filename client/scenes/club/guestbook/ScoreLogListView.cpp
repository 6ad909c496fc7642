#include "client/scenes/club/guestbook/ScoreLogListView.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/club/guestbook/GuestBookReportPopups.h"
#include "client/scenes/club/guestbook/ScoreLogView.h"
#include "client/ui/controls/Indicator.h"
#include "engine/core/Finally.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/services/IDJBoothService.h"

COMPONENT(Zav::ScoreLogListView)

namespace Zav {

using Text = DefinedGameTextType;

Task<> ScoreLogListView::SetDataAsync(std::vector<DJBoothScoreLog> scoreLogs, ScoreLogViewContext context) {
    co_await _scoreLogView->InitializeAsync(context);
    _pages = ScoreLogModel::CreatePages(std::move(scoreLogs));
    const int count = int(_pages.size());
    _indicator->SetUp(count);
    AddSE(_prevArrow->OnClick(), OutgameSE::Select).Subscribe([this] { _index.SetValue(_index.Value() - 1); });
    AddSE(_nextArrow->OnClick(), OutgameSE::Select).Subscribe([this] { _index.SetValue(_index.Value() + 1); });
    _index
        .Subscribe([this, count](int index) {
            _prevArrow->SetInteractable(index > 0);
            _nextArrow->SetInteractable(index < count - 1);
            _indicator->MoveTo(index);
            _scoreLogView->SetData(index < count ? _pages[size_t(index)] : nullptr);
        })
        .AddTo(*this);
    _scoreLogView->OnPushDelete().Subscribe(
        [this, isOwn = context.IsMySetlist](const DJBoothScoreLog& log) { DeleteAsync(log, isOwn).Forget(); });
    _scoreLogView->OnPushReport().Subscribe([this](const DJBoothScoreLog& log) { ReportCommentAsync(log).Forget(); });
}

// ---- deleting

Task<bool> ScoreLogListView::ConfirmDeletionAsync(DJBoothScoreLog log, bool isMySetlist) {
    if (!isMySetlist || !log.IsReportable)
        co_return co_await Popup::ForDeletion().ShowOkCancelPopupAsync(Text::CommentDeleteConfirm, Text::Cancel,
                                                                       Text::Delete);
    enum { Cancel, ReportAndDelete };
    const int answer = co_await Popup::ForDeletion().ShowPopupAsync(
        Text::CommentDeleteConfirm, {ToText(Text::Cancel), ToText(Text::ReportAndDelete), ToText(Text::Delete)});
    if (answer == ReportAndDelete)
        co_return co_await ReportCommentAsync(log);
    co_return answer != Cancel;
}

Task<> ScoreLogListView::DeleteAsync(DJBoothScoreLog log, bool isMySetlist) {
    if (!co_await ConfirmDeletionAsync(log, isMySetlist))
        co_return;
    const auto page = _pages.at(size_t(_index.Value()));
    co_await ApiClient::Create<IDJBoothService>().DeleteScoreLogAsync(log.Id);
    page->RemoveLog(log);
    _scoreLogView->Render();
}

// ---- reporting

Task<bool> ScoreLogListView::ReportCommentAsync(DJBoothScoreLog log) {
    const auto reasons = co_await PopupCreator::CreateAsync<GuestBookReportPopup>();
    const auto [category, isSent] = co_await reasons->AskAsync();
    if (!isSent)
        co_return false;
    std::string comment = Zarodor::Helpers::EnumHelper::GetName(category);
    if (category == DJBoothCommentReportCategory::Other) {
        const auto popup = co_await PopupCreator::CreateAsync<GuestBookOtherReportPopup>();
        const auto [reason, isReasonSent] = co_await popup->AskAsync();
        if (!isReasonSent)
            co_return false;
        comment = reason;
    }
    co_await OnError<RpcException>(
        ApiClient::Create<IDJBoothService>().ReportScoreLogAsync({log.Id, category, comment}),
        [](const RpcException& error) {
            return error.Is(ApiStatusCode::LimitExceed) ? Popup().ShowOkPopupAsync(Text::AlreadyReportedMessage)
                                                        : Done();
        });
    co_return true;
}

} // namespace Zav
