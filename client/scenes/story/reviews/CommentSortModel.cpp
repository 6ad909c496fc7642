/*
 * Registers the types of the comment sort popup and gives a page of comments its three sort keys:
 * date, likes and rating.
 */
#include "client/scenes/story/reviews/CommentSortModel.h"

TYPE_NAME(Zav::ContentsReviewSaveData)
COMPONENT(Zav::ReviewCommentSortPopupView)
COMPONENT(Zav::ReviewCommentSortPopup)

namespace Zav {

CommentSortModel::CommentSortModel(std::vector<std::shared_ptr<ReviewCellModel>> comments) {
    using Cell = std::shared_ptr<ReviewCellModel>;
    using Item = SortItem<Cell>;
    using enum EpisodeCommentSortType;
    // Starts from the shared saved setting, the same one that GetReviewAsync sends to the server.
    Initialize(std::move(comments), ContentsReviewSaveData::LoadShared(),
               {Item::CreateItem(DateTime, [](const Cell& cell) { return cell->Comment.CreatedAt; }),
                Item::CreateItem(LikeCount, [](const Cell& cell) { return cell->Comment.LikeCount; }),
                Item::CreateItem(Rating, [](const Cell& cell) { return cell->Comment.Rating; })},
               {});
}

} // namespace Zav
