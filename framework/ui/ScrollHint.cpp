/*
 * Places the thumb anew in each frame from the sizes and position of the enclosing scroll view, so
 * it follows content that grows or shrinks.
 */
#include "framework/ui/ScrollHint.h"

COMPONENT(Zarodor::UI::ScrollHint)

namespace Zarodor::UI {

void ScrollHint::LateUpdate() {
    const auto view = GetComponentInParent<ScrollView>();
    if (!view || !view->Content())
        return;
    const float window = view->Viewport().Size().y, content = view->Content()->Size().y;
    constexpr float Unnoticed = 8;
    const bool overflows = content > window + Unnoticed;
    _thumb->gameObject().SetActive(overflows);
    if (!overflows)
        return;
    constexpr float ShortestShare = 0.08f;
    const float share = std::max(window / content, ShortestShare);
    // A window of 300 over content of 1200 gives a share of 0.25, so the bottom runs from 0 to
    // 0.75 and the top stays within 1.
    const float bottom = Clamp01(view->NormalizedPosition().y) * (1 - share);
    _thumb->SetAnchors({0, bottom}, {1, bottom + share});
}

} // namespace Zarodor::UI
