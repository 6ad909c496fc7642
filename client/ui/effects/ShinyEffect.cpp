/*
 * Creates a material when enabled and moves its highlight in each `Update`, based on the time
 * since then. The graphic is marked as changed on both transitions, so that it picks up or drops
 * the material.
 */
#include "client/ui/effects/ShinyEffect.h"

#include "engine/core/Time.h"

COMPONENT(Zav::ShinyEffect)

namespace Zav {

std::shared_ptr<Material> ShinyEffect::ChangeMaterial(const std::shared_ptr<Material>& material) {
    return material ? material : _material;
}

void ShinyEffect::OnEnable() {
    _enabledAt = Time::Now();
    _material = std::make_shared<Material>("UI/Shine");
    _material->SetNumber("_Brightness", _brightness);
    if (auto graphic = GetComponent<Graphic>())
        graphic->MarkChanged();
}

void ShinyEffect::OnDisable() {
    if (auto graphic = GetComponent<Graphic>())
        graphic->MarkChanged();
}

void ShinyEffect::Update() {
    const double played = std::max(0.0, Time::Now() - _enabledAt - _initialPlayDelay);
    // With a pass of 0.8 and a pause of 2 seconds, a cycle takes 2.8. At 1.4 the quotient is 1.75,
    // clamped to 1, so the highlight waits at the end.
    _material->SetNumber("_Location", Clamp01(float(std::fmod(played, _duration + _loopDelay)) / _duration));
}

} // namespace Zav
