#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/player/Episode.h"

namespace Shared {
struct EpisodeCommentResponse;
}

namespace Zav {

class CommentSortModel;
class ContentsReviewMainViewBase;
struct ReviewCellModel;
class ReviewCellListView;

/// The review board of a story, with pages of comments and a button to write one.
class ContentsReviewMainPresenter : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    /// `episodes` are played by the play button; may be empty.
    Task<> InitializeAsync(EpisodeMaster::Row episodeMaster, std::vector<Episode> episodes);
    /// Loads and shows the current page, or the last one if that no longer exists. The newest of several loads wins.
    Task<> GetReviewAsync();
    void UpdateListModels(const EpisodeCommentResponse& commentInfo, const EpisodeMaster::Row& episodeMaster);

    /// Returns at least 1.
    static int CountPages(int commentCount, int commentsPerPage);

    MORE_FIELDS(StandardSceneBase, _reviewView, _sendReviewButton, _pageValueText, _pageRightButton, _pageLeftButton,
                _readStoryButton, _sortFilterButton, _showTermsButton, _showAllSpoilerButton, _Views)

  private:
    void BindButtons(std::vector<Episode> episodes);
    void ShowStory();
    /// After a failure the previous page is shown.
    Task<> TurnToPageAsync(int page);
    void DrawList(bool isShowAllSpoiler);
    std::function<Task<>()> Reloader();

    Ptr<ReviewCellListView> _reviewView;
    Ptr<Label> _pageValueText;
    Ptr<Button> _sendReviewButton, _pageRightButton, _pageLeftButton, _readStoryButton, _sortFilterButton,
        _showTermsButton, _showAllSpoilerButton;
    std::vector<Ptr<ContentsReviewMainViewBase>> _Views; ///< by `EpisodeCategory`

    EpisodeMaster::Row _episodeMaster;
    int _currentPage = 1;
    int _loadCount = 0;
    std::shared_ptr<CommentSortModel> _model;
    std::shared_ptr<ReviewCellModel> _myComment; ///< shown only on the first page
};

} // namespace Zav
