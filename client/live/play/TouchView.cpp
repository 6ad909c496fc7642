/*
 * Places a touch on a stage of 19.2 by 10.8 units centred on the origin.
 */
#include "client/live/play/TouchView.h"

#include "engine/core/GameObject.h"

COMPONENT(Zav::TouchView)

namespace Zav {

void TouchView::Set(const Touch& touch) {
    constexpr Vector2 StageSize{19.2f, 10.8f};
    const Vector2 place = (touch.position - Vector2{0.5f, 0.5f}) * StageSize, speed = touch.movement;
    gameObject().SetActive(true);
    pointer->SetColor(colors[size_t(touch.phase)]);
    transform().SetLocalPosition({place.x, place.y, 0});
    arrow->SetLocalEulerAngles({0, 0, std::atan2(speed.y, speed.x) * ToDegrees + 90});
    // The length follows the squared speed, so 2 gives 4 and 3 gives 9.
    arrow->SetLocalScale({2, speed.SquareLength(), 1});
}

} // namespace Zav
