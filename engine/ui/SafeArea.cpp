/*
 * Anchors the object to the safe area as fractions of the screen; an inset of 100 at the bottom of
 * 2000 pixels gives 0.05.
 */
#include "engine/ui/SafeArea.h"

#include "engine/core/GameObject.h"
#include "engine/draw/Screen.h"

COMPONENT(engine::SafeArea)

namespace engine {

void SafeArea::Fit() {
    const Rect area = Screen::SafeArea();
    const Vector2 screen = Screen::Size(), low = area.Min(), high = area.Max();
    RectTransform& rect = gameObject().rect();
    rect.SetAnchors({low.x / screen.x, low.y / screen.y}, {high.x / screen.x, high.y / screen.y});
    rect.SetOffsets({}, {});
}

} // namespace engine
