#pragma once
#include "engine/ui/layout/LayoutGroup.h"

namespace engine {

ENUM(GridConstraint,
     Flexible,    ///< as many columns as fit
     ColumnCount, ///< a fixed number of columns
     RowCount)    ///< a fixed number of rows

/// Places its children in cells of one size, row by row from the upper left.
class GridLayoutGroup final : public LayoutGroup {
  public:
    void SetCellSize(Vector2 value) { Set(_cellSize, value); }
    void SetSpacing(Vector2 value) { Set(_spacing, value); }

    int ConstraintCount() const { return _constraintCount; }
    void SetConstraint(GridConstraint constraint, int count) {
        Set(_constraint, constraint), Set(_constraintCount, std::max(1, count));
    }

    MORE_FIELDS(LayoutGroup, _cellSize, _spacing, _constraint, _constraintCount)

  protected:
    Extent MeasureChildren(Axis axis) const override;
    void Arrange(Axis axis) override;

  private:
    /// The number of columns for that many children.
    int Columns(int count) const;
    /// The length of that many cells with their spacing.
    float LengthOf(int cells, Axis axis) const;

    Vector2 _cellSize{100, 100}, _spacing;
    GridConstraint _constraint = GridConstraint::Flexible;
    int _constraintCount = 2;
};

} // namespace engine
