#pragma once
#include "engine/ui/layout/LayoutGroup.h"

namespace engine {

/// Lays out its children in rows that wrap. Each gets its preferred size; a flexible child gets a row of its own.
class FlowLayoutGroup final : public LayoutGroup {
  public:
    MORE_FIELDS(LayoutGroup, _spacing)

  protected:
    Extent MeasureChildren(Axis axis) const override;
    void Arrange(Axis axis) override;

  private:
    struct Line {
        std::vector<RectTransform*> children;
        float width = 0, height = 0;
    };

    float Room() const { return rect().Size().x - PaddingAlong(Axis::Horizontal); }
    float WidthOf(const RectTransform& child) const;
    std::vector<Line> Lines(Axis axis) const;

    Vector2 _spacing;
};

} // namespace engine
