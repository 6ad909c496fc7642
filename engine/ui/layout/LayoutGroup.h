#pragma once
#include "engine/draw/Sprite.h"
#include "engine/text/Alignment.h"
#include "engine/ui/layout/Layout.h"

namespace engine {

/// Base of the groups that arrange their children. It anchors them to the upper left corner.
class LayoutGroup : public LayoutController {
  public:
    /// The space between the edges and the children.
    Borders Padding() const { return _padding; }
    void SetPadding(Borders value) { Set(_padding, value); }
    /// The alignment of the children when there is spare space.
    void SetAlignment(HorizontalAlignment horizontal, VerticalAlignment vertical) {
        Set(_horizontalAlignment, horizontal);
        Set(_verticalAlignment, vertical);
    }

    /// The space that all children request, with padding and spacing.
    Extent Measure(Axis axis) const;

    FIELDS(_padding, _horizontalAlignment, _verticalAlignment)

  protected:
    virtual Extent MeasureChildren(Axis axis) const = 0;

    /// The children that take part.
    std::vector<RectTransform*> Placed() const;

    float PaddingBefore(Axis axis) const { return axis == Axis::Horizontal ? _padding.left : _padding.top; }
    float PaddingAlong(Axis axis) const {
        return axis == Axis::Horizontal ? _padding.left + _padding.right : _padding.top + _padding.bottom;
    }
    /// The fraction of the spare room that goes before the children.
    float ShareBefore(Axis axis) const {
        return float(axis == Axis::Horizontal ? int(_horizontalAlignment) : int(_verticalAlignment)) / 2;
    }

    /// Positions a child from the left or top edge. Without a length it keeps its own.
    static void Place(RectTransform& child, Axis axis, float start, std::optional<float> length);

    template <class T> void Set(T& field, T value) {
        if (field == value)
            return;
        field = value;
        MarkChanged();
    }

  private:
    struct Measured {
        uint32_t pass = 0;
        Extent extent;
    };

    Borders _padding;
    HorizontalAlignment _horizontalAlignment = HorizontalAlignment::Left;
    VerticalAlignment _verticalAlignment = VerticalAlignment::Top;
    mutable std::array<Measured, 2> _measured;
};

} // namespace engine
