#include "engine/ui/layout/AspectRatioFitter.h"

COMPONENT(engine::AspectRatioFitter)

namespace engine {
namespace {

bool HasSize(const RectTransform& rect, Vector2 size) {
    return Approximately(size.x, rect.Size().x) && Approximately(size.y, rect.Size().y);
}

} // namespace

void AspectRatioFitter::FitSelf(Axis axis) {
    if (_mode == AspectMode::WidthControlsHeight && axis == Axis::Vertical && _aspectRatio > 0)
        rect().SetSize({rect().Size().x, rect().Size().x / _aspectRatio});
}

void AspectRatioFitter::Arrange(Axis axis) {
    if (axis == Axis::Horizontal || _aspectRatio <= 0)
        return; // everything below depends on heights, which are final only in the vertical pass
    Vector2 size = rect().Size();
    if (_mode == AspectMode::HeightControlsWidth)
        return Resize({size.y * _aspectRatio, size.y});

    bool envelops = _mode == AspectMode::EnvelopeParent;
    if ((_mode != AspectMode::FitInParent && !envelops) || !transform().Parent() || !transform().Parent()->IsRect())
        return;
    Vector2 parent = static_cast<RectTransform*>(transform().Parent())->Size();
    bool isParentWider = parent.x > parent.y * _aspectRatio;
    const Vector2 fitting = isParentWider == envelops ? Vector2{parent.x, parent.x / _aspectRatio}
                                                      : Vector2{parent.y * _aspectRatio, parent.y};
    if (HasSize(rect(), fitting) && rect().AnchorMin() == Vector2(0, 0) && rect().AnchorMax() == Vector2(1, 1))
        return; // it may have been moved since, to show another part of it
    // Stretched anchors make it notice when the size of the parent changes.
    rect().SetAnchors({0, 0}, {1, 1});
    rect().SetAnchoredPosition({});
    Resize(fitting);
}

void AspectRatioFitter::Resize(Vector2 size) {
    if (HasSize(rect(), size))
        return;
    rect().SetSize(size);
    MarkChanged(); // the children were arranged for another width
}

} // namespace engine
