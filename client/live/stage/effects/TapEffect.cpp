/*
 * Runs a touch effect from activation to deactivation. Enabling forgets the old target and
 * corrects the scale; after that the effect switches itself off when its particles have died or
 * its followed target is gone.
 */
#include "client/live/stage/effects/TapEffect.h"

COMPONENT(Zav::TapEffect)
COMPONENT(Zav::SlideFlickEffect)

namespace Zav {

void TapEffect::Awake() { particle = GetComponentInChildren<ParticleSystem>(true); }

void TapEffect::OnEnable() {
    _target.reset();
    // Cancels the horizontal scale of the lanes, so that circles stay round.
    if (const Transform* parent = transform().Parent()) {
        // Lanes scaled by 2 across and 1 along give a local x scale of 1 / 2, so the resulting
        // width is 2 * 0.5 = 1 again.
        const Matrix& lanes = parent->LocalToWorld();
        transform().SetLocalScale({lanes.Direction({0, 1}).Length() / lanes.Direction({1, 0}).Length(), 1, 1});
    }
}

void TapEffect::Update() {
    if (particle && !particle->IsAlive())
        gameObject().SetActive(false);
}

void TapEffect::LateUpdate() {
    if (!_target)
        return;
    // The optional says whether a target was set at all; the pointer inside says whether it still
    // exists.
    if (*_target)
        transform().SetPosition((*_target)->Position());
    else
        gameObject().SetActive(false);
}

void SlideFlickEffect::Setup(int direction) {
    const Vector3 scale = transform().LocalScale();
    // Call after activation, because OnEnable overwrites the scale. The absolute value keeps a
    // repeated call from mirroring twice.
    transform().SetLocalScale({std::abs(scale.x) * (direction >= 1 ? -1.f : 1.f), scale.y, scale.z});
}

} // namespace Zav
