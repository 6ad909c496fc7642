/*
 * Starts the tweens of two components: a linear rotation, whose turns join at constant speed, and
 * a scaling back and forth.
 */
#include "client/ui/effects/EndlessMotions.h"

#include "engine/core/GameObject.h"

COMPONENT(Zav::DORotator)
COMPONENT(Zav::DOScaler)

namespace Zav {

void DORotator::Start() { LocalRotateTo(transform(), _direction * 360, _duration).SetEase(Ease::Linear).SetLoops(-1); }

void DOScaler::Start() {
    _tween = ScaleTo(transform(), _scale, _duration).SetEase(_easeType).SetLoops(_loops, Loop::Yoyo);
}

} // namespace Zav
