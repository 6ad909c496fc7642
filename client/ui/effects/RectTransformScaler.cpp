/*
 * Fits a rectangle into its parent, less optional margins that are kept once per application.
 * `Apply` finds the free area, lets `ChooseScale` pick one of the two ratios between area and
 * rectangle, and places the scaled result by its centre.
 */
#include "client/ui/effects/RectTransformScaler.h"

#include "engine/app/ScopedState.h"

COMPONENT(Zav::RectTransformScaler)

namespace Zav {
namespace {

PerApplication<Vector2> marginLeftBottom, marginRightTop;

} // namespace

void RectTransformScaler::SetNormalizedMargin(float left, float right, float top, float bottom) {
    *marginLeftBottom = {left, bottom};
    *marginRightTop = {right, top};
}

// With a fit of (1.5, 2), `Min` returns 1.5, which keeps the whole rectangle inside the area, and
// `Max` returns 2, which covers the area but overflows it horizontally.
float RectTransformScaler::ChooseScale(Vector2 fit) const {
    switch (_scaleMode) {
    case ScaleMode::Horizontal:
        return fit.x;
    case ScaleMode::Vertical:
        return fit.y;
    case ScaleMode::Min:
        return std::min(fit.x, fit.y);
    case ScaleMode::Max:
        return std::max(fit.x, fit.y);
    }
    return 1;
}

void RectTransformScaler::Apply() {
    const Transform* parent = transform().Parent();
    if (!transform().IsRect() || !parent || !parent->IsRect())
        return;
    RectTransform& rect = gameObject().rect();
    const Vector2 centre{0.5f, 0.5f}, size = rect.SizeDelta(), parentSize = parent->gameObject().rect().Size();
    // The size is a divisor below.
    if (size.x <= 0 || size.y <= 0)
        return;
    // The corners of the area inside the margins, relative to the parent's centre.
    const Vector2 low = ((_useMargin ? *marginLeftBottom : Vector2()) - centre) * parentSize;
    const Vector2 high = (centre - (_useMargin ? *marginRightTop : Vector2())) * parentSize;
    const float scale = ChooseScale({(high.x - low.x) / size.x, (high.y - low.y) / size.y});

    const auto share = [](bool isLow, bool isHigh) { return isLow ? 0 : isHigh ? 1 : 0.5f; };
    const Vector2 alignment{
        share(_horizontalAnchor == HorizontalAnchor::Left, _horizontalAnchor == HorizontalAnchor::Right),
        share(_verticalAnchor == VerticalAnchor::Bottom, _verticalAnchor == VerticalAnchor::Top)};
    rect.SetAnchors(centre, centre);
    rect.SetPivot(centre);
    rect.SetLocalScale({scale, scale, 1});
    // In a parent 1000 wide without margins, `low.x` is -500 and `high.x` is 500. A rectangle 400
    // wide at scale 2 takes 800 and leaves 200. Aligned left, its centre is at -500 + 400 = -100;
    // aligned right, 200 more puts it at 100.
    rect.SetAnchoredPosition(low + size * scale / 2 + (high - low - size * scale) * alignment);
}

} // namespace Zav
