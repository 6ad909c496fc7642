/*
 * Adapts a list's height to its rows whenever the scroll view reports a movement.
 */
#include "client/ui/lists/GrowingList.h"

#include "engine/core/RectTransform.h"

COMPONENT(Zav::GrowingList)

namespace Zav {

void GrowingList::Awake() {
    _usualHeight = gameObject().rect().Size().y;
    const auto scrollView = GetComponentInChildren<ScrollView>();
    scrollView->OnMoved().Subscribe([this, scrollView](Vector2) { Fit(*scrollView); }).AddTo(*this);
}

void GrowingList::Fit(const ScrollView& scrollView) {
    constexpr float UsualPage = 1080;
    RectTransform& rect = gameObject().rect();
    // On a page of 1280 the room is 200. With a usual height of 600, rows of 700 then give 700,
    // and rows of 900 stop at 800.
    const float room = std::max(0.0f, transform().Parent()->gameObject().rect().Size().y - UsualPage);
    const float height = std::clamp(scrollView.Content()->Size().y, _usualHeight, _usualHeight + room);
    if (height != rect.Size().y) // most movements are those of a finger
        rect.SetSizeDelta({rect.SizeDelta().x, height});
}

} // namespace Zav
