/*
 * Posts or edits the player's comment, offers to share a new one, and asks for confirmation before
 * a deletion. SendReviewPopup fills its inputs, then lets every change of text or stars pass
 * through ApplySendRule. A click on send builds the request in StartCall and gives the running
 * call to FinishSendingAsync, which explains a refusal or else closes the popup, reloads the
 * comments and opens the share popup. The delete popup only returns the answer, and its caller
 * does the deleting.
 */
#include "client/scenes/story/reviews/SendReviewPopup.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/links/LegalPages.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sharing/SocialConnectorHelper.h"
#include "client/app/sound/SoundExtensions.h"
#include "engine/core/Finally.h"
#include "engine/core/Text.h"
#include "engine/device/OtherPrograms.h"
#include "shared/services/IEpisodeService.h"

COMPONENT(Zav::SendReviewPopup)
COMPONENT(Zav::ReviewCommentSharePopup)
COMPONENT(Zav::ReviewCommentDeletePopup)

namespace Zav {
namespace {

/// Explains errors that are specific to comments.
Task<> ExplainRefusalAsync(Ptr<SendReviewPopup> popup, RpcException refusal) {
    // The first two refusals close the popup before their message appears. A revoked right leaves
    // it open and shows the text that came with the error. Other errors are not explained here.
    if (refusal.Is(ApiStatusCode::TermsNotValid)) {
        co_await popup->HideAsync();
        co_await Zav::Popup().ShowOkPopupAsync(DefinedGameTextType::ReviewCommentTermsNotValid);
    } else if (refusal.Is(ApiStatusCode::StringNGWordIncluded)) {
        co_await popup->HideAsync();
        co_await Zav::Popup().ShowApiErrorPopupAsync(refusal.StatusCode());
    } else if (refusal.Is(ApiStatusCode::CommentRightRevoked)) {
        co_await Zav::Popup().ShowOkPopupAsync(refusal.Detail());
    }
}

/// May outlive the popup. With a `shareTitle`, it finally offers to share the comment.
Task<> FinishSendingAsync(Ptr<SendReviewPopup> popup, Task<> call, ReloadComments onSendReview,
                          std::optional<std::string> shareTitle, std::string comment) {
    co_await OnError<RpcException>(
        std::move(call), [popup](const RpcException& refusal) { return ExplainRefusalAsync(popup, refusal); });
    // The order matters to the player: the popup closes, the comments are reloaded, and only then
    // does the offer to share appear.
    co_await popup->HideAsync();
    co_await onSendReview();
    // Set for new comments only, so an edit ends with the reload.
    if (shareTitle) {
        co_await ShowPopupAsync<ReviewCommentSharePopup>(*shareTitle, comment);
    }
}

Task<bool> AskToDeleteAsync(Ptr<ReviewCommentDeletePopup> popup) {
    co_await popup->AddCancelButtonAsync();
    const auto confirm = co_await popup->AddDangerButtonAsync();
    popup->MakeCloseButton(*confirm, DefinedGameTextType::Delete, /*isPrimary*/ true);
    // The confirm button is the only one listed, so an answer with a value means delete, and one
    // without means that the player backed out.
    std::vector<Ptr<Button>> buttons{confirm->Button()};
    co_return (co_await popup->AskAsync(std::move(buttons))).has_value();
}

} // namespace

void OpenTermsOfService() { OtherPrograms::Open(GetLegalPageUrl("terms_of_service")); }

// ---- posting

Task<> SendReviewPopup::ShowAsync(EpisodeCommentCommonRequest commonRequest, EpisodeMaster::Row episodeMaster,
                                  ReloadComments onSendReview, bool isEdit,
                                  std::optional<EpisodeComment> episodeComment) {
    SetTitle(isEdit ? DefinedGameTextType::EditReviewPopupTitle : DefinedGameTextType::ReviewPopupTitle);
    const int limit = GetValue(CommonValueType::EpisodeCommentMaxLength);
    _tmpInputField->SetCharacterLimit(limit);
    _placeholderText->SetText(Format(DefinedGameTextType::CommentLimitText, limit));

    co_await AddCancelButtonAsync();
    const auto terms = co_await AddBottomButtonAsync(false);
    terms->SetText(ToText(DefinedGameTextType::TermsOfService));
    AddSE(terms->Button().OnClick()).Subscribe([] { OpenTermsOfService(); });
    const auto send = co_await AddBottomButtonAsync(true);
    send->SetText(ToText(DefinedGameTextType::Send));
    // Must be set before SetStarCount is called below, because that ends in ApplySendRule, which
    // uses this pointer.
    _sendButton = send->Button();

    std::optional<int> oldRating;
    std::optional<std::string> shareTitle;
    if (isEdit) {
        // Throws if an edit comes without its comment, so the accesses below can rely on it. The
        // old rating later also tells StartCall that this is an edit.
        oldRating = episodeComment.value().Rating;
        _inputField->SetText(episodeComment->Comment);
        _spoilerToggle->SetOn(episodeComment->IsSpoiler);
    } else {
        shareTitle = episodeMaster->Title;
    }
    // Ratings are stored at 20 points per star, so 80 lights four stars. The division rounds down,
    // and a new comment starts with none.
    SetStarCount(oldRating.value_or(0) / RatingPerStar);

    // Added after the toggle received its initial state, so that filling in an old comment plays
    // no sound.
    AddSE(_spoilerToggle->OnChanged());
    // The first button has index 0 and stands for one star, so a click can't bring the count back
    // to zero.
    for (size_t i = 0; i < _starButtons.size(); ++i)
        AddSE(_starButtons[i]->OnClick()).Subscribe([this, i] { SetStarCount(int(i) + 1); });
    _tmpInputField->OnChanged().Subscribe([this] {
        ApplySendRule();
        // Typing without having chosen a star brings up the reminder, and SetStarCount hides it
        // again.
        _forceRateText->SetActive(_starCount == 0);
    });
    AddSE(_sendButton->OnClick()).Subscribe([this, commonRequest, oldRating, onSendReview, shareTitle] {
        // The text is read at the click, both for the request and for sharing, so the two are the
        // same.
        FinishSendingAsync(this, StartCall(commonRequest, oldRating), onSendReview, shareTitle, _inputField->Text())
            .Forget();
    });
    co_await ShowAsync();
}

void SendReviewPopup::SetStarCount(int count) {
    // Keeps the count within the existing stars. With five of them, a count of 6 becomes 5.
    _starCount = std::clamp(count, 0, int(_stars.size()));
    // A count of 3 switches on the stars 0, 1 and 2 and switches off the rest.
    for (size_t i = 0; i < _stars.size(); ++i)
        _stars[i]->SetOn(int(i) < _starCount);
    _forceRateText->SetActive(false);
    ApplySendRule();
}

// Requires a text and at least one star. It must run after each change to either, since nothing
// else updates the button.
void SendReviewPopup::ApplySendRule() { _sendButton->SetInteractable(!_inputField->Text().empty() && _starCount > 0); }

// Not a coroutine, so the inputs are read at once and later changes in the popup don't affect the
// request.
Task<> SendReviewPopup::StartCall(const EpisodeCommentCommonRequest& board, std::optional<int> oldRating) const {
    const std::string& text = _inputField->Text();
    const int rating = _starCount * RatingPerStar;
    const bool isSpoiler = _spoilerToggle->IsOn();
    auto service = ApiClient::Create<IEpisodeService>();
    // An edit sends the old rating along with the new one. Going from four stars to five sends 80
    // and 100.
    if (oldRating)
        return service.EditCommentAsync(EditCommentRequest{board, text, *oldRating, rating, isSpoiler});
    return service.WriteCommentAsync(WriteCommentRequest{board, text, rating, isSpoiler});
}

// ---- sharing

Task<> ReviewCommentSharePopup::ShowAsync(std::string shareTitle, std::string shareComment) {
    SetTitle(DefinedGameTextType::ShareReview);
    _userCommentText->SetText(shareComment);
    co_await AddCancelButtonAsync();
    const auto share = co_await AddCloseButtonAsync("Share", /*isPrimary*/ true);
    // The click comes after ShowAsync has finished, so the handler keeps its own copies of both
    // texts.
    share->Button().OnClick().Subscribe([shareTitle, shareComment] {
        SocialConnectorHelper::ShareAsync(DefinedGameTextType::ShareReviewComment, {},
                                          {shareTitle, CutForSharing(shareComment)})
            .Forget();
    });
    co_await ShowAsync();
}

std::string ReviewCommentSharePopup::CutForSharing(const std::string& comment) {
    // A negative setting counts as 0, which also keeps the conversion to size_t below from giving
    // a huge limit.
    const int limit = std::max(GetValue(CommonValueType::EpisodeCommentShareMaxLength), 0);
    // If the limit equals the longest comment allowed, nothing is cut. Otherwise, with a limit of
    // 50, a comment of 50 units stays whole, and one of 80 becomes its first 50 followed by dots,
    // which come on top of the limit.
    if (limit == GetValue(CommonValueType::EpisodeCommentMaxLength) || CountUnits(comment) <= size_t(limit))
        return comment;
    return CutToUnits(comment, size_t(limit)) + "...";
}

// ---- deleting

Task<bool> ReviewCommentDeletePopup::ShowAsync(std::string shareComment) {
    SetTitle(DefinedGameTextType::DeleteCommentConfirm);
    _caution->SetText(ToText(DefinedGameTextType::DeleteCommentCaution));
    _userCommentText->SetText(std::move(shareComment));
    // The texts are already set at this point, and the coroutine only adds the buttons and waits
    // for the answer.
    return AskToDeleteAsync(this);
}

} // namespace Zav
