/*
 * Declares the cell for one comment and the list that holds such cells. A cell keeps the model it
 * is given and shares it with its popups and pending requests, so a change made by one is seen by
 * the others. SetData must run before anything else, because the private methods use the model
 * without testing it for null.
 */
#pragma once
#include "client/scenes/story/reviews/ContentsReviewHelper.h"
#include "client/ui/cards/CardIcon.h"
#include "client/ui/controls/ReviewStar.h"
#include "client/ui/lists/ReusableList.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/scroll/ScrollView.h"

namespace Zav {

class CommentSortModel;

// The values serve as indexes into _likeStatusIcon, so their order must match the order of its
// sprites.
enum class LikeButtonStatus { None, Like };

/// A comment, with buttons to like, report, edit or delete it.
class ReviewCell : public Component {
  public:
    /// `commentUpdateAsync` runs after the comment was edited or deleted.
    void SetData(std::shared_ptr<ReviewCellModel> data, ReloadComments commentUpdateAsync, bool isShowAllSpoiler);

    FIELDS(_title, _shortBody, _longBody, _spoilerBody, _spoilerViewButton, _likeButton, _likeButtonImage,
           _likeStatusIcon, _likeCount, _reviewStar, _timeStamp, _reportButton, _reportButtonText, _reportImage,
           _updateButton, _deleteButton, _moreReadImage, _moreReadButton, own(_layoutElement), _cardIcon, _infoButton,
           own(_parentLayoutTransform), _reportLabel, _reportColor, _reportedColor)

  private:
    // Covered hides a spoiler, Folded shows the short label, and Whole shows the long one with a
    // larger minimum height.
    enum class Body { Covered, Folded, Whole };

    void BindButtons(ReloadComments commentUpdateAsync);
    void ShowBody(Body body);
    void ShowLikes();
    void ShowReportButton();
    bool IsOwn() const;
    Task<> LikeAsync();
    Task<> DeleteAsync(ReloadComments commentUpdateAsync);

    Ptr<Label> _title, _shortBody, _longBody, _likeCount, _timeStamp, _reportButtonText;
    Ptr<GameObject> _spoilerBody, _moreReadImage;
    Ptr<Button> _spoilerViewButton, _likeButton, _reportButton, _updateButton, _deleteButton, _moreReadButton,
        _infoButton;
    Ptr<Image> _likeButtonImage, _reportImage;
    std::vector<std::shared_ptr<Sprite>> _likeStatusIcon; ///< by `LikeButtonStatus`
    Ptr<ReviewStar> _reviewStar;
    Ptr<LayoutElement> _layoutElement;
    Ptr<CardIcon> _cardIcon;
    Ptr<RectTransform> _parentLayoutTransform;
    // The button's normal text, restored whenever a reused cell shows a comment that can still be
    // reported.
    std::string _reportLabel;
    Color _reportColor, _reportedColor;

    // Replaced by each SetData. Code that continues after a wait should hold its own copy of the
    // pointer, as LikeAsync does.
    std::shared_ptr<ReviewCellModel> _data;
    // Derived from the master in _data, so both must change together.
    EpisodeCommentCommonRequest _commonRequest;
    Zarodor::AutoCancellationTokenSource _cardIconLodCanceller{*this};
};

// Rebuilds its rows on each update, and shows a message in their place when there are none.
class ReviewCellListView : public ReusableList<ReviewCell> {
  public:
    /// Shows `myComment`, if any, then the other players' comments in the server's order.
    void UpdateSortView(const CommentSortModel& model, const ReloadComments& commentUpdateAsync,
                        const std::shared_ptr<ReviewCellModel>& myComment, bool isShowAllSpoiler);
    void ScrollToTop();

    MORE_FIELDS(ReusableList<ReviewCell>, own(_scrollView), _emptyMessage)

  private:
    Ptr<ScrollView> _scrollView;
    Ptr<GameObject> _emptyMessage;
};

} // namespace Zav
