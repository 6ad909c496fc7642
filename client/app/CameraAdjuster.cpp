/*
 * Fits the camera to the safe area once, on waking, by lowering it and scaling its distance.
 */
#include "client/app/CameraAdjuster.h"

#include "engine/core/GameObject.h"
#include "engine/draw/Screen.h"

COMPONENT(Zav::CameraAdjuster)

namespace Zav {

void CameraAdjuster::Awake() {
    constexpr float HalfHeight = 5.4f; // of the stage, in world units
    const Rect area = Screen::SafeArea();
    const float screenHeight = float(Screen::Height());
    // A safe area of 1600 by 1000 on a screen 1000 high gives 1.11; one of 16:9 or wider gives 1.
    _scale *= std::max(1.f, area.height * 16 / 9 / area.width) * screenHeight / area.height;
    Vector3 position = transform().LocalPosition();
    position.y -= HalfHeight * area.y / screenHeight;
    position.z *= _scale;
    transform().SetLocalPosition(position);
}

} // namespace Zav
