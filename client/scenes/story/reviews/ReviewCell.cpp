/*
 * Fills a list with comments and handles what the player does to each of them. UpdateSortView
 * hands every item to a cell through SetData, which stores the shared model, draws it and binds
 * the buttons to it. Likes and reports change the comment inside that model, after which the
 * matching Show method reads it again. Edits and deletions leave the model alone and run the
 * reload callback that came with the data.
 */
#include "client/scenes/story/reviews/ReviewCell.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/api/RpcException.h"
#include "client/app/extensions/NumberExtensions.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/profile/UserProfilePresenter.h"
#include "client/scenes/story/reviews/CommentSortModel.h"
#include "client/scenes/story/reviews/SendReportPopup.h"
#include "client/scenes/story/reviews/SendReviewPopup.h"
#include "shared/services/IEpisodeService.h"

COMPONENT(Zav::ReviewCell)
COMPONENT(Zav::ReviewCellListView)

namespace Zav {
namespace {

// Decides both which buttons a cell offers and which comments the list filters out, so the two
// agree on what the player's own comment is.
bool IsByPlayer(const ReviewCellModel& model) { return model.Comment.Profile->Id == Player::Data()->Profile->Id; }

/// Removes the listeners for the previous comment, and returns the button's click event with a sound.
const Event<>& Rebind(const Ptr<Button>& button) {
    // Cells are filled again with other comments, so without this a click would also act on the
    // earlier ones. It has to precede AddSE, or it would remove the sound as well.
    button->OnClick().Clear();
    return AddSE(button->OnClick());
}

} // namespace

void ReviewCell::SetData(std::shared_ptr<ReviewCellModel> data, ReloadComments commentUpdateAsync,
                         bool isShowAllSpoiler) {
    _data = std::move(data);
    // Identifies the review board. The like, delete, report and edit requests are all built on it.
    _commonRequest = ContentsReviewHelper::GetEpisodeCommentCommonRequestData(_data->Master);
    // The model can outlive the cell, so the pointer is tested first. If the cell has moved on to
    // another comment by then, ShowReportButton merely redraws that one, because it reads the
    // current _data.
    _data->OnReported = [cell = Ptr<ReviewCell>(this)] {
        if (cell)
            cell->ShowReportButton();
    };

    const EpisodeComment& comment = _data->Comment;
    _title->SetText(comment.Profile->Nickname);
    _shortBody->SetText(comment.Comment);
    _longBody->SetText(comment.Comment);
    _timeStamp->SetText(DateTimeHelper::ToStringJP(comment.CreatedAt));
    // Not awaited, so the rest of the cell is filled without waiting for the icon.
    _cardIcon->SetDataAsync(comment.Profile->ProfileCard, CardIcon::Settings::Default, _cardIconLodCanceller.Token())
        .Forget();
    // Another player's comment leads to the writer's profile, while the player's own offers edit
    // and delete instead.
    _infoButton->gameObject().SetActive(!IsOwn());
    _updateButton->gameObject().SetActive(IsOwn());
    _deleteButton->gameObject().SetActive(IsOwn());
    ShowLikes();
    ShowReportButton();
    // A spoiler starts Covered, or Folded if all spoilers are to be shown. The texts must already
    // be set, because ShowBody checks whether the short one overflows.
    ShowBody(comment.IsSpoiler && !isShowAllSpoiler ? Body::Covered : Body::Folded);
    _reviewStar->Render(comment.Rating);
    BindButtons(std::move(commentUpdateAsync));
}

void ReviewCell::BindButtons(ReloadComments commentUpdateAsync) {
    Rebind(_likeButton).Subscribe([this] { LikeAsync().Forget(); });
    Rebind(_moreReadButton).Subscribe([this] { ShowBody(Body::Whole); });
    Rebind(_spoilerViewButton).Subscribe([this] { ShowBody(Body::Folded); });
    Rebind(_deleteButton).Subscribe([this, commentUpdateAsync] { DeleteAsync(commentUpdateAsync).Forget(); });
    // The id is captured by value, so the button opens the profile of the comment it was bound
    // for.
    SetLoadScene<UserProfilePresenter>(
        Rebind(_infoButton), [id = _data->Comment.Profile->Id](auto& screen) { return screen.InitializeAsync(id); });
    // The popup shares the model with the cell, and so can mark the comment as reported and call
    // OnReported on it.
    SetShowPopup<SendReportPopup>(Rebind(_reportButton), [board = _commonRequest, data = _data](auto& popup) {
        return popup.ShowAsync(board, data);
    });
    SetShowPopup<SendReviewPopup>(
        Rebind(_updateButton), [board = _commonRequest, data = _data, commentUpdateAsync](auto& popup) {
            // The episode row may be null here, because the popup reads it only for the share
            // title of a new comment.
            return popup.ShowAsync(board, nullptr, commentUpdateAsync, /*isEdit*/ true, data->Comment);
        });
}

// Switches between the three states, with exactly one of the three bodies active in each. The
// spoiler button leads from Covered to Folded, and the more button from Folded to Whole.
void ReviewCell::ShowBody(Body body) {
    constexpr float UnfoldedHeight = 210;
    _spoilerBody->SetActive(body == Body::Covered);
    _shortBody->gameObject().SetActive(body == Body::Folded);
    _longBody->gameObject().SetActive(body == Body::Whole);
    // Only the whole text asks for a minimum height. The other states pass -1, as the width does
    // in every state.
    _layoutElement->SetMinSize({-1, body == Body::Whole ? UnfoldedHeight : -1});
    Layout::Rebuild(*_parentLayoutTransform);
    // Asked after the rebuild, so that the answer fits the current text and size. The more
    // button's image appears only if the folded text is really cut off.
    _moreReadImage->SetActive(body == Body::Folded && _shortBody->Overflows());
}

void ReviewCell::ShowLikes() {
    const EpisodeComment& comment = _data->Comment;
    // LikeAvailable is false once the player has liked the comment, so false selects the Like icon
    // and also disables the button.
    const auto status = comment.LikeAvailable ? LikeButtonStatus::None : LikeButtonStatus::Like;
    _likeCount->SetText(ToCommaString(comment.LikeCount));
    _likeButton->SetInteractable(comment.LikeAvailable);
    _likeButtonImage->SetSprite(_likeStatusIcon.at(size_t(status)));
}

void ReviewCell::ShowReportButton() {
    const bool canReport = _data->Comment.ReportAvailable;
    _reportButton->SetInteractable(canReport);
    // The player's own comment keeps the normal label even when it can't be reported, since the
    // reported text would be wrong for it. It still gets the reported color.
    _reportButtonText->SetText(canReport || IsOwn() ? _reportLabel : ToText(DefinedGameTextType::ReportedStatusText));
    _reportButtonText->SetColor(canReport ? _reportColor : _reportedColor);
    _reportImage->SetColor(canReport ? _reportColor : _reportedColor);
}

bool ReviewCell::IsOwn() const { return IsByPlayer(*_data); }

// Counts the like before the server answers: 12 becomes 13 at once, and the disabled button
// prevents a second like. An RpcException restores 12 and the button, then travels on to the
// caller.
Task<> ReviewCell::LikeAsync() {
    const auto liked = _data; // a copy, because the cell may show another comment when the response arrives
    liked->Comment.LikeAvailable = false;
    ++liked->Comment.LikeCount;
    ShowLikes();
    // A comment is addressed by its board and its writer's profile id.
    const EpisodeLikeCommentRequest request{_commonRequest, liked->Comment.Profile->Id};
    try {
        co_await ApiClient::Create<IEpisodeService>().LikeCommentAsync(request);
    } catch (const RpcException&) {
        liked->Comment.LikeAvailable = true;
        --liked->Comment.LikeCount;
        // Redraws whatever the cell shows now, which is harmless if that is a different comment.
        ShowLikes();
        throw;
    }
}

Task<> ReviewCell::DeleteAsync(ReloadComments commentUpdateAsync) {
    // Without a confirmation nothing is sent. If the call throws, the reload is skipped and the
    // comment stays in the list.
    if (!co_await ShowPopupAsync<ReviewCommentDeletePopup>(_data->Comment.Comment))
        co_return;
    co_await ApiClient::Create<IEpisodeService>().DeleteCommentAsync(_commonRequest);
    commentUpdateAsync().Forget();
}

void ReviewCellListView::UpdateSortView(const CommentSortModel& model, const ReloadComments& commentUpdateAsync,
                                        const std::shared_ptr<ReviewCellModel>& myComment, bool isShowAllSpoiler) {
    // A copy, so removing and inserting items below leaves the sort model unchanged.
    auto items = model.AllData();
    // The loaded comments may include the player's own, which would then appear twice. For
    // example, A, mine, B becomes mine, A, B if myComment is given, and A, B if it is null.
    std::erase_if(items, [](const auto& item) { return IsByPlayer(*item); });
    if (myComment)
        items.insert(items.begin(), myComment);

    Clear();
    for (const auto& item : items) {
        ReviewCell& cell = GetCell();
        cell.gameObject().SetActive(true);
        cell.SetData(item, commentUpdateAsync, isShowAllSpoiler);
    }
    // Tests the merged list, so the player's own comment alone is enough to hide the message.
    _emptyMessage->SetActive(items.empty());
}

void ReviewCellListView::ScrollToTop() {
    // The layout is brought up to date first, so that the position applies to the new content.
    // Stopping the movement keeps a scroll in progress from carrying the list away from the top,
    // which is 1.
    Layout::Update();
    _scrollView->StopMovement();
    _scrollView->SetNormalizedY(1);
}

} // namespace Zav
