/*
 * Sets the width or height of its object to the minimum or preferred extent that Layout measures,
 * one axis per call, keeping the other.
 */
#include "engine/ui/layout/ContentSizeFitter.h"

COMPONENT(engine::ContentSizeFitter)

namespace engine {

void ContentSizeFitter::FitSelf(Axis axis) {
    FitMode mode = axis == Axis::Horizontal ? _horizontal : _vertical;
    if (mode == FitMode::Unconstrained)
        return;
    Extent wanted = Layout::Measure(rect(), axis);
    Vector2 size = rect().Size();
    (axis == Axis::Horizontal ? size.x : size.y) = mode == FitMode::MinSize ? wanted.min : wanted.preferred;
    rect().SetSize(size);
}

} // namespace engine
