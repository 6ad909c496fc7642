/*
 * When a press begins, follows the pointer from the screen to the display and through the model's
 * camera into the world, and publishes an event if a touch area of the puppet lies there.
 */
#include "client/ui/characters/Live2DCharacterTouchDetector.h"

#include "engine/input/Touches.h"
#include "engine/ui/Canvas.h"

COMPONENT(Zarodor::Addons::Live2D::Live2DCharacterTouchDetector)

namespace Zarodor::Addons::Live2D {

void Live2DCharacterTouchDetector::Update() {
    if (Touches::WentDown() && TouchDetected())
        _touchedSubject.Publish();
}

bool Live2DCharacterTouchDetector::TouchDetected() const {
    const Live2DCharacterCrossFader& fader = *_characterController->CrossFader;
    if (!fader.CharaDisplay || !fader.Live2DCharaCamera)
        return false;
    const Rect display = fader.CharaDisplay->rect().Rect();
    const auto local = Canvas::ToLocal(Touches::PointerPosition(), fader.CharaDisplay->rect());
    if (!local || !display.Contains(*local))
        return false;
    // With a left edge of -200 and a width of 400, a local x of 100 gives 0.75, which is pixel 750
    // of a target 1000 wide.
    const Vector2 viewport{(local->x - display.x) / display.width, (local->y - display.y) / display.height};
    const Camera& camera = *fader.Live2DCharaCamera;
    return !GetComponent<Puppet>()->TouchAreaAt(camera.ScreenToWorld(viewport * camera.Target()->Size())).empty();
}

} // namespace Zarodor::Addons::Live2D
