/*
 * Drives the review board of one episode. InitializeAsync stores the episode, binds the buttons
 * and shows the story before it loads comments. GetReviewAsync asks the server for _currentPage in
 * the saved sort order, and UpdateListModels turns the response into a new model and updates the
 * list and buttons. Page buttons and a changed sort setting return through TurnToPageAsync, while
 * the list and the popup for writing get a Reloader. The loads share _loadCount, by which an
 * outdated response is recognised.
 */
#include "client/scenes/story/reviews/ContentsReviewMainPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/story/AdvPlayer.h"
#include "client/scenes/story/reviews/CommentSortModel.h"
#include "client/scenes/story/reviews/ContentsReviewViews.h"
#include "client/scenes/story/reviews/ReviewCell.h"
#include "client/scenes/story/reviews/SendReviewPopup.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/services/IEpisodeService.h"

namespace Zav {
class ContentsReviewDebugStarter : public ZavDebugStarter<ContentsReviewMainPresenter> {};
} // namespace Zav

COMPONENT(Zav::ContentsReviewMainPresenter)
COMPONENT(Zav::ContentsReviewDebugStarter)

namespace Zav {
namespace {

// The page size comes from the master data, and has to be the one by which the server divides the
// comments.
int CountPagesOf(const EpisodeCommentResponse& board) {
    return ContentsReviewMainPresenter::CountPages(board.AllCommentCount,
                                                   GetValue(CommonValueType::EpisodeCommentTakeCount));
}

} // namespace

Task<> ContentsReviewMainPresenter::InitializeAsync(EpisodeMaster::Row episodeMaster, std::vector<Episode> episodes) {
    constexpr int DefaultEventEpisodeId = 130001;
    // Without an episode, the screen falls back to a fixed event episode.
    _episodeMaster =
        episodeMaster ? episodeMaster : EpisodeMaster::Get({EpisodeCategory::Event, DefaultEventEpisodeId});
    _titleHeaderModule->UpdateData(DefinedGameTextType::Review, _episodeMaster->Title);
    _reviewView->Clear();
    BindButtons(std::move(episodes));
    ShowStory();
    co_await GetReviewAsync();
}

void ContentsReviewMainPresenter::BindButtons(std::vector<Episode> episodes) {
    const auto click = [](const Ptr<Button>& button) -> const Event<>& {
        button->OnClick().Clear(); // a reload initializes the screen again
        return AddSE(button->OnClick());
    };
    _readStoryButton->SetInteractable(!episodes.empty());
    // The handler keeps its own copy of the episodes, as it runs long after this method has
    // returned.
    click(_readStoryButton).Subscribe([episodes] { AdvPlayer::PlayWithConfirmPopupAsync(episodes).Forget(); });
    click(_showTermsButton).Subscribe([] { OpenTermsOfService(); });
    click(_showAllSpoilerButton).Subscribe([this] { DrawList(true); });
    // The page is not checked here. UpdateListModels disables this button on the first page and
    // the other one on the last.
    click(_pageLeftButton).Subscribe([this] { TurnToPageAsync(_currentPage - 1).Forget(); });
    click(_pageRightButton).Subscribe([this] { TurnToPageAsync(_currentPage + 1).Forget(); });
    // _model is read when the popup opens, so the popup edits the model of the latest load.
    SetShowPopup<ReviewCommentSortPopup>(click(_sortFilterButton),
                                         [this](ReviewCommentSortPopup& popup) { return popup.EditAsync(_model); });
    SetShowPopup<SendReviewPopup>(click(_sendReviewButton), [this](SendReviewPopup& popup) {
        return popup.ShowAsync(ContentsReviewHelper::GetEpisodeCommentCommonRequestData(_episodeMaster), _episodeMaster,
                               Reloader(), /*isEdit*/ false, std::nullopt);
    });
}

void ContentsReviewMainPresenter::ShowStory() {
    // The position in _Views is the numeric value of the category. Empty entries are skipped, and
    // views of other categories are hidden.
    for (size_t category = 0; category < _Views.size(); ++category) {
        const auto& view = _Views[category];
        if (!view)
            continue;
        const bool isShown = category == size_t(_episodeMaster->Category);
        view->gameObject().SetActive(isShown);
        if (isShown)
            view->SetViewAsync(_episodeMaster).Forget(); // not awaited: the comments appear before the image
    }
}

Task<> ContentsReviewMainPresenter::GetReviewAsync() {
    const auto setting = ContentsReviewSaveData::LoadShared()->SortFilterSetting.value_or(SortFilterSetting());
    const auto sortTypes = ValuesOf<EpisodeCommentSortType>();
    // The saved sort type is an index and is clamped to the existing types: with three types, 7
    // becomes 2 and -1 becomes 0.
    const EpisodeGetCommentsRequest request{
        .Common = ContentsReviewHelper::GetEpisodeCommentCommonRequestData(_episodeMaster),
        .Page = _currentPage,
        .SortType = sortTypes[size_t(std::clamp(setting.SortType(), 0, int(sortTypes.size()) - 1))],
        .Direction = setting.SortDirection()};
    // Each load takes a number. If load 2 starts while load 1 is waiting, load 1 finds _loadCount
    // at 2 afterwards and drops its response, whichever arrives first.
    const int load = ++_loadCount;
    const auto response = co_await ApiClient::Create<IEpisodeService>().GetCommentsAsync(request);
    if (load != _loadCount)
        co_return;
    // On page 5, a response that leaves only 4 pages sets the page to 4 and loads again under a
    // new number. CountPages returns at least 1, so the page stays valid.
    if (const int last = CountPagesOf(response); _currentPage > last) { // its comments were deleted
        _currentPage = last;
        co_return co_await GetReviewAsync();
    }
    UpdateListModels(response, _episodeMaster);
}

void ContentsReviewMainPresenter::UpdateListModels(const EpisodeCommentResponse& commentInfo,
                                                   const EpisodeMaster::Row& episodeMaster) {
    // A comment without a profile gets no model and is left out, which keeps the promise of
    // ReviewCellModel that the profile is set.
    const auto toModel = [&](const EpisodeComment& comment) {
        return comment.Profile ? std::make_shared<ReviewCellModel>(ReviewCellModel{comment, episodeMaster}) : nullptr;
    };
    _myComment = _currentPage == 1 && commentInfo.MyComment ? toModel(*commentInfo.MyComment) : nullptr;
    std::vector<std::shared_ptr<ReviewCellModel>> comments;
    for (const EpisodeComment& comment : commentInfo.Comments)
        if (auto model = toModel(comment))
            comments.push_back(std::move(model));
    _model = std::make_shared<CommentSortModel>(std::move(comments));
    // Each load creates a new model, so the subscription is renewed as well. Another order puts
    // other comments on each page, hence the return to page 1.
    _model->OnUpdateSetting().Subscribe([this] { TurnToPageAsync(1).Forget(); }).AddTo(*this);
    DrawList(false);

    // Tests the response and not _myComment, which is null on later pages even if the player has
    // already written a comment.
    _sendReviewButton->SetInteractable(!commentInfo.MyComment);
    const int pageCount = CountPagesOf(commentInfo);
    _pageValueText->SetText(Format("{0} / {1}", _currentPage, pageCount));
    _pageLeftButton->SetInteractable(_currentPage > 1);
    _pageRightButton->SetInteractable(_currentPage < pageCount);
}

// Rounds up: with 20 per page, 40 comments give 39 / 20 + 1 = 2 pages and 41 give 3. An empty
// board or a page size of 0 gives 1.
int ContentsReviewMainPresenter::CountPages(int commentCount, int commentsPerPage) {
    return commentCount > 0 && commentsPerPage > 0 ? (commentCount - 1) / commentsPerPage + 1 : 1;
}

Task<> ContentsReviewMainPresenter::TurnToPageAsync(int page) {
    // The page must be set before the load, which reads it from _currentPage. The old value is
    // kept for a failed request, after which the old list is still on screen.
    const int previous = std::exchange(_currentPage, page);
    try {
        co_await GetReviewAsync();
    } catch (const RpcException&) {
        _currentPage = previous;
        throw;
    }
    _reviewView->ScrollToTop();
}

// Redraws from the loaded model without a request. Every new load passes false and so hides the
// spoilers again.
void ContentsReviewMainPresenter::DrawList(bool isShowAllSpoiler) {
    _reviewView->UpdateSortView(*_model, Reloader(), _myComment, isShowAllSpoiler);
}

ReloadComments ContentsReviewMainPresenter::Reloader() {
    // Holds a Ptr and tests it, because a popup may call back after the screen has gone; the
    // reload then does nothing.
    return [screen = Ptr<ContentsReviewMainPresenter>(this)] { return screen ? screen->GetReviewAsync() : Done(); };
}

} // namespace Zav
