#include "client/live/stage/fever/FeverAnimations.h"

#include "engine/core/GameObject.h"

COMPONENT(Zav::FeverGauge)
COMPONENT(Zav::FeverFullChargeAnimation)
COMPONENT(Zav::FeverCharacterCutin)

namespace Zav {

void FeverAnimationBase::Show() {
    _isFinished = false;
    gameObject().SetActive(true);
    Play(_showClip);
}

void FeverAnimationBase::End(const std::shared_ptr<Clip>& clip) {
    if (!IsActiveAndEnabled() || std::exchange(_isFinished, true))
        return;
    Play(clip);
}

void FeverGauge::Show() {
    FeverAnimationBase::Show();
    // On its own layer it stands still at the current progress while the other clips play.
    _progressState = _animation->GetState(_progressClip);
    _progressState->SetLayer(1);
    _progressState->SetSpeed(0);
    _animation->Play(_progressState);
}

void FeverGauge::Update() {
    constexpr float Approach = 0.1f; // of the remaining way, in each frame
    if (_progressState)
        _progressState->SetNormalizedTime(Lerp(_progressState->NormalizedTime(), _targetProgress, Approach));
}

void FeverCharacterCutin::SetSprite(std::shared_ptr<Sprite> sprite) {
    _renderer->SetEnabled(sprite != nullptr);
    _renderer->SetSprite(std::move(sprite));
}

} // namespace Zav
