#pragma once
#include "client/ui/grades/GradeSelectListCellModel.h"
#include "client/ui/lists/SelectableList.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Zav {

class GradeIcon;

/// A grade in the list.
class GradeSelectListCell : public SelectableListItemViewBase<GradeRow, std::shared_ptr<GradeSelectListCellContext>> {
  public:
    using Base = SelectableListItemViewBase<GradeRow, std::shared_ptr<GradeSelectListCellContext>>;

    void UpdateData(const GradeRow& model) override;
    /// Highlights the cell if it shows this row.
    void SelectCell(const GradeRow& model);
    /// Plays the stamp animation of a grade that was just passed, or the unlock animation of the grade above it.
    Task<> PlayAchieveEffectAsync(std::vector<GradeRow> models);

    void Awake() override;

    MORE_FIELDS(Base, _gradeCellRoot, _gradeIcon, _cellBackground, _cellCursor, _lock, _stamp, _blinkMaterial,
                _clearFriendCount, _clearFriendListButton)

  private:
    Task<> PlayStampAsync();

    Ptr<GameObject> _gradeCellRoot, _cellCursor;
    Ptr<GradeIcon> _gradeIcon;
    Ptr<Image> _cellBackground, _lock;
    Ptr<Animation> _stamp;
    std::shared_ptr<Material> _blinkMaterial; ///< for a grade that is unlocked and not passed
    Ptr<Label> _clearFriendCount;
    Ptr<Button> _clearFriendListButton;

    GradeRow _data;
    bool _initialized = false;
};

/// The list of grades, highest first.
class GradeSelectListView : public SelectableVerticalGridListManager<GradeSelectListCell, GradeRow,
                                                                     std::shared_ptr<GradeSelectListCellContext>> {
  public:
    const Ptr<ScrollView>& GradeList() const { return _scrollRect; }
    /// Scrolls to the row and highlights it. If it is not in the list, scrolls to the last row.
    void MoveToSelectCell(const GradeRow& model);
    void SelectCell(const GradeRow& model);
    /// The normalized scroll position (x, y), limited so that this row and all rows above it stay outside the view.
    Vector2 GetLimitContentPosition(const GradeRow& model, float x, float y) const;
    /// Completes when all effects have ended.
    Task<> PlayRewardEffect(std::vector<GradeRow> models);

    using ListBase::ScrollTo;
    bool ScrollTo(int index, const Zarodor::List::ScrollSnapOptions& options) override;

  protected:
    /// The cells are not recycled.
    int GetListCount() const override { return INT_MAX; }

  private:
    int IndexOf(const GradeRow& model) const;

    Zarodor::List::ScrollSnapOptions _defaultScrollSnapOptions{
        .Mode = Zarodor::List::ScrollSnapMode::TopLeft, .SnapDuration = 0.2f, .EaseType = Ease::OutCubic};
};

} // namespace Zav
