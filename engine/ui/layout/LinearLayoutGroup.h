#pragma once
#include "engine/ui/layout/LayoutGroup.h"

namespace engine {

/// Lays out its children in one line. On the cross axis each has the group's full extent.
class LinearLayoutGroup : public LayoutGroup {
  public:
    void SetSpacing(float value) { Set(_spacing, value); }

    /// Whether the group sets the children's sizes. Otherwise they keep their own.
    void SetControlsSize(bool width, bool height) { Set(_controlsWidth, width), Set(_controlsHeight, height); }

    MORE_FIELDS(LayoutGroup, _spacing, _controlsWidth, _controlsHeight, _expandsWidth, _expandsHeight)

  protected:
    explicit LinearLayoutGroup(Axis line) : _line(line) {}

    Extent MeasureChildren(Axis axis) const override;
    void Arrange(Axis axis) override;

  private:
    bool Controls(Axis axis) const { return axis == Axis::Horizontal ? _controlsWidth : _controlsHeight; }
    Extent MeasureChild(const RectTransform& child, Axis axis) const;
    void ArrangeLine();
    void ArrangeAcross(Axis axis);

    const Axis _line;
    float _spacing = 0;
    bool _controlsWidth = false, _controlsHeight = false;
    bool _expandsWidth = false, _expandsHeight = false; ///< distributes all spare space, even to inflexible children
};

/// From left to right.
class HorizontalLayoutGroup final : public LinearLayoutGroup {
  public:
    HorizontalLayoutGroup() : LinearLayoutGroup(Axis::Horizontal) {}
};

/// From top to bottom.
class VerticalLayoutGroup final : public LinearLayoutGroup {
  public:
    VerticalLayoutGroup() : LinearLayoutGroup(Axis::Vertical) {}
};

} // namespace engine
