/*
 * Places a bar line each frame by its remaining distance, and hides it once the song has passed
 * its time.
 */
#include "client/live/stage/lane/BarLine.h"

#include "client/live/play/SoundManager.h"
#include "framework/extensions/TransformExtensions.h"

COMPONENT(Zav::BarLine)

namespace Zav {

void BarLine::SetLength(bool isSimpleMode) {
    Zarodor::Extensions::SetLocalScaleY(*_body, isSimpleMode ? 1.4f : 1);
    Zarodor::Extensions::SetLocalPositionX(*_body, isSimpleMode ? -0.007f : -0.005f);
}

void BarLine::LateUpdate() {
    if (Time() < _soundManager->Time())
        return gameObject().SetActive(false);
    const float rate = Lane->GetRate(*_soundManager, *this);
    // Only the body is hidden, so this component keeps running and can show it when the rate drops
    // to 1.
    _body->gameObject().SetActive(rate <= 1); // hidden beyond the end of the lanes
    transform().SetLocalPosition(Lane->Position.LerpUnclamped(rate));
    Zarodor::Extensions::SetLocalScaleY(transform(), Lane->Scale.LerpUnclamped(rate).y * 0.1f);
}

} // namespace Zav
