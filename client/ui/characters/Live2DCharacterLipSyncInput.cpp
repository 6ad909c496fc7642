/*
 * Each frame moves the mouth's opening towards the current volume, held between 0 and 1. Position
 * and speed are carried from frame to frame, so the mouth follows sudden changes smoothly.
 */
#include "client/ui/characters/Live2DCharacterLipSyncInput.h"

#include "engine/core/GameObject.h"
#include "engine/core/Time.h"

COMPONENT(Zarodor::Addons::Live2D::Live2DCharacterLipSyncInput)

namespace Zarodor::Addons::Live2D {

void Live2DCharacterLipSyncInput::Initialize(std::shared_ptr<Sound::VoicePlayer> player) {
    RmsGetter = [player = std::move(player)] { return player->GetRms(); };
}

void Live2DCharacterLipSyncInput::Update() {
    // A volume of 0.2 with a gain of 4 gives 0.8; 0.5 would give 2 and is cut to 1.
    const float goal = RmsGetter ? Clamp01(RmsGetter() * Gain) : 0;
    // An exact step of a critically damped spring, which is stable for any frame length.
    const float omega = 2 / std::max(Smoothing * 0.1f, 1e-4f), decay = std::exp(-omega * Time::Delta());
    const float distance = _lastRms - goal, drift = (_velocityBuffer + omega * distance) * Time::Delta();
    _velocityBuffer = (_velocityBuffer - omega * drift) * decay;
    _lastRms = Clamp01(goal + (distance + drift) * decay);
    _target->SetOpening(_lastRms);
}

} // namespace Zarodor::Addons::Live2D
