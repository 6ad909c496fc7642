#include "client/live/stage/lane/BarLine.h"

#include "client/live/play/SoundManager.h"

COMPONENT(Zav::BarLine)

namespace Zav {

void BarLine::SetLength(bool isSimpleMode) {
    Vector3 scale = _body->LocalScale(), place = _body->LocalPosition();
    scale.y = isSimpleMode ? 1.4f : 1;
    place.x = isSimpleMode ? -0.007f : -0.005f;
    _body->SetLocalScale(scale);
    _body->SetLocalPosition(place);
}

void BarLine::LateUpdate() {
    if (Time() < _soundManager->Time())
        return gameObject().SetActive(false);
    const float rate = Lane->GetRate(*_soundManager, *this);
    _body->gameObject().SetActive(rate <= 1); // hidden beyond the end of the lanes
    transform().SetLocalPosition(Lane->Position.LerpUnclamped(rate));
    Vector3 scale = transform().LocalScale();
    scale.y = Lane->Scale.LerpUnclamped(rate).y * 0.1f;
    transform().SetLocalScale(scale);
}

} // namespace Zav
