#pragma once
#include "client/scenes/story/reviews/ContentsReviewHelper.h"
#include "client/ui/sortfilter/SortFilterPopup.h"

namespace Zav {

/// The sort order of comments, shared by all boards.
struct ContentsReviewSaveData : SortFilterSaveData<ContentsReviewSaveData> {
    FIELDS(SortFilterSetting)
};

/// A page of comments and the sort setting. The server sorts the comments, so the page is shown unchanged.
class CommentSortModel final : public SortFilterModel<std::shared_ptr<ReviewCellModel>> {
  public:
    explicit CommentSortModel(std::vector<std::shared_ptr<ReviewCellModel>> comments);

    std::vector<int> HasNotAllFilterIndexes() const override { return {0}; }
};

class ReviewCommentSortPopupView
    : public SortFilterViewBase<FakeEnum, EpisodeCommentSortType, std::shared_ptr<ReviewCellModel>> {};

class ReviewCommentSortPopup : public SortFilterPopup<ReviewCommentSortPopupView, FakeEnum, EpisodeCommentSortType,
                                                      std::shared_ptr<ReviewCellModel>> {
  protected:
    GameText PopupTitle() const override { return DefinedGameTextType::CommentSort; }
};

} // namespace Zav
