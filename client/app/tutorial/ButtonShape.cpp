/*
 * Geometry for the tutorial's pointer and covers: maps one rectangle into another's coordinates,
 * tests whether an object's middle is visible, and shapes a hole like the button beneath it.
 */
#include "client/app/tutorial/ButtonShape.h"

#include "client/app/textures/DistortableImage.h"
#include "engine/ui/inspect/ScreenSurvey.h"

namespace Zav {

namespace {

constexpr float LeastRadius = 24; // for buttons that are a picture, or only a text

} // namespace

Rect RectIn(const RectTransform& viewer, const RectTransform& object) {
    const Matrix toViewer = viewer.WorldToLocal() * object.LocalToWorld();
    const Rect rect = object.Rect();
    // A negative scale can swap the mapped corners, so they are sorted per axis: (5, 2) and (1, 8)
    // give the rectangle from (1, 2) to (5, 8).
    const Vector2 one = toViewer.Point(rect.Min()).XY(), other = toViewer.Point(rect.Max()).XY();
    return Rect::FromCorners({std::min(one.x, other.x), std::min(one.y, other.y)},
                             {std::max(one.x, other.x), std::max(one.y, other.y)});
}

bool IsInSight(const GameObject& object) {
    return ScreenSurvey::ClipOf(object).Contains(ScreenSurvey::BoundsOf(object).Center());
}

void CopyShape(const Button& button, CoverHole& hole) {
    const auto image = button.GetComponentInChildren<DistortableImage>();
    hole.SetCornerOffsets(image ? std::array{image->BottomLeftPosition, image->TopLeftPosition, image->TopRightPosition,
                                             image->BottomRightPosition}
                                : std::array<Vector2, 4>());
    const auto own = button.GetComponent<Image>();
    const float round = own && own->Sprite() ? own->Sprite()->GetBorders().left : 0;
    // A slanted image gets no rounding. Otherwise a sprite border of 10 gives a radius of 24, and
    // one of 40 gives 40.
    hole.SetCornerRadius(image ? 0 : std::max(round, LeastRadius));
}

} // namespace Zav
