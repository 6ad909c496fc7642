/*
 * Lets the player report a comment for a listed reason or in their own words. Both popups get
 * their buttons from AddReportButtonsAsync and enable the send button once a reason exists.
 * Choosing Other closes the first popup and opens the second with the same board and model. Both
 * end in ReportAsync, which marks the shared model, informs the cell and closes the popup.
 */
#include "client/scenes/story/reviews/SendReportPopup.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "engine/core/Finally.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/services/IEpisodeService.h"

COMPONENT(Zav::SendReportPopup)
COMPONENT(Zav::SendOtherReportPopup)

namespace Zav {
namespace {

using Zarodor::Helpers::EnumHelper;

/// Adds the cancel button and a disabled send button, and returns the latter.
Task<Ptr<Button>> AddReportButtonsAsync(Ptr<ZavPopupContentBase> popup) {
    popup->SetTitle(DefinedGameTextType::CommentReport);
    co_await popup->AddCancelButtonAsync();
    const auto send = co_await popup->AddBottomButtonAsync(true);
    send->SetText(ToText(DefinedGameTextType::Send));
    // Each popup enables it later, when a reason has been chosen or typed.
    send->Button().SetInteractable(false);
    AddSE(send->Button().OnClick());
    co_return send->Button();
}

/// May outlive the popup, which stays open if the error permits another attempt.
Task<> ReportAsync(Ptr<ZavPopupContentBase> popup, EpisodeCommentCommonRequest board,
                   std::shared_ptr<ReviewCellModel> data, EpisodeCommentReportCategory category, std::string reason) {
    const EpisodeReportCommentRequest request{board, data->Comment.Profile->Id, category, reason};
    // The captures of a coroutine lambda live in the lambda object, not in the coroutine's frame,
    // so that object must outlast the waits inside it.
    const auto markAsReported = [=](Held) -> Task<> {
        // Changed before the callback runs, because the cell reads this flag to redraw its report
        // button.
        data->Comment.ReportAvailable = false;
        if (data->OnReported)
            data->OnReported();
        co_await popup->HideAsync();
    };
    const auto explain = [=](Held) -> Task<> { // it was reported before
        // A repeated report counts as done, so the comment is marked and the popup closed before
        // the message appears.
        co_await Hold(markAsReported);
        co_await Zav::Popup().ShowOkPopupAsync(DefinedGameTextType::AlreadyReportedMessage);
    };
    // LimitExceed means that the player has already reported this comment. Other errors get no
    // extra handling here and leave the popup open.
    co_await OnError<RpcException>(
        ApiClient::Create<IEpisodeService>().ReportCommentAsync(request),
        [=](const RpcException& error) { return error.Is(ApiStatusCode::LimitExceed) ? Hold(explain) : Done(); });
    co_await Hold(markAsReported);
}

Task<> AskForOtherReasonAsync(EpisodeCommentCommonRequest board, std::shared_ptr<ReviewCellModel> data) {
    // Takes copies and uses nothing of the first popup, which is closing at the same time.
    co_await ShowPopupAsync<SendOtherReportPopup>(board, data);
}

} // namespace

Task<> SendReportPopup::ShowAsync(EpisodeCommentCommonRequest commonRequest, std::shared_ptr<ReviewCellModel> data) {
    const Ptr<Button> send = co_await AddReportButtonsAsync(this);
    // Creates one toggle per enum value, so a new category appears in the popup without a change
    // here.
    for (const EpisodeCommentReportCategory reason : ValuesOf<EpisodeCommentReportCategory>()) {
        Toggle& toggle = Copy(*_toggle, _togglesParent.Get());
        toggle.gameObject().SetActive(true);
        toggle.SetGroup(_toggleGroup);
        toggle.GetComponentsInChildren<Label>(true).at(0)->SetText(EnumHelper::GetName(reason));
        toggle.OnChanged().Subscribe([this, reason, send](bool isOn) {
            // When another toggle of the group is chosen, the previous one reports being switched
            // off. Ignoring that keeps it from overwriting the new reason.
            if (!isOn)
                return;
            SoundPlayer::SE().Play(OutgameSE::OK);
            _reason = reason;
            send->SetInteractable(true);
        });
    }
    send->OnClick().Subscribe([this, commonRequest, data] {
        // A listed reason is sent with its name as the text. Other needs a text from the player,
        // so nothing is sent yet.
        if (_reason != EpisodeCommentReportCategory::Other)
            return ReportAsync(this, commonRequest, data, _reason, EnumHelper::GetName(_reason)).Forget();
        HideAsync().Forget();
        AskForOtherReasonAsync(commonRequest, data).Forget();
    });
    co_await ShowAsync();
}

Task<> SendOtherReportPopup::ShowAsync(EpisodeCommentCommonRequest commonRequest,
                                       std::shared_ptr<ReviewCellModel> data) {
    // The reason may be as long as a comment, since both use the same setting.
    const int limit = GetValue(CommonValueType::EpisodeCommentMaxLength);
    _tmpInputField->SetCharacterLimit(limit);
    _description->SetText(Format(DefinedGameTextType::ReasonOfReport, limit));
    const Ptr<Button> send = co_await AddReportButtonsAsync(this);
    // Clearing the field disables the button again, so an empty reason is not sent.
    _tmpInputField->OnChanged().Subscribe([send](const std::string& text) { send->SetInteractable(!text.empty()); });
    send->OnClick().Subscribe([this, commonRequest, data] {
        ReportAsync(this, commonRequest, data, EpisodeCommentReportCategory::Other, _inputField->Text()).Forget();
    });
    co_await ShowAsync();
}

} // namespace Zav
