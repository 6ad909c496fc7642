/*
 * Swaps the placement of two rectangles whenever the screen crosses the 3:2 limit. A second swap
 * restores the first state, so the usual placement needs no separate storage.
 */
#include "client/ui/effects/TallScreenPlace.h"

#include "engine/core/GameObject.h"
#include "engine/draw/Screen.h"

COMPONENT(Zav::TallScreenPlace)

namespace Zav {
namespace {

struct Place {
    Vector2 anchorMin, anchorMax, pivot, position, sizeDelta;
    Vector3 scale;

    explicit Place(const RectTransform& rect)
        : anchorMin(rect.AnchorMin()), anchorMax(rect.AnchorMax()), pivot(rect.Pivot()),
          position(rect.AnchoredPosition()), sizeDelta(rect.SizeDelta()), scale(rect.LocalScale()) {}

    void Give(RectTransform& rect) const {
        rect.SetAnchors(anchorMin, anchorMax);
        rect.SetPivot(pivot);
        rect.SetSizeDelta(sizeDelta);
        rect.SetAnchoredPosition(position);
        rect.SetLocalScale(scale);
    }
};

} // namespace

void TallScreenPlace::Update() {
    // A screen of 1600 x 1200 is tall, as 3600 > 3200; one of exactly 3:2, such as 1500 x 1000, is
    // not.
    const bool isTall = Screen::Height() * 3 > Screen::Width() * 2;
    if (std::exchange(_isTall, isTall) == isTall)
        return;
    // Both places are read before either is written; otherwise both rectangles would end up with
    // the same one.
    const Place own(gameObject().rect()), other(*_place);
    other.Give(gameObject().rect());
    own.Give(*_place);
}

} // namespace Zav
