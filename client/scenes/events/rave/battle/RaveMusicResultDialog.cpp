#include "client/scenes/events/rave/battle/RaveMusicResultDialog.h"

#include "client/app/sound/CountingSound.h"
#include "client/app/sound/SoundPlayer.h"
#include "engine/core/Random.h"

COMPONENT(Zav::RaveCountAnimationView)
COMPONENT(Zav::RaveMusicResultDialog)
ANIMATION_EVENT(Zav::RaveMusicResultDialog, OnCountStart, 0, 1, 2, 3, 4, 5)
ANIMATION_EVENT(Zav::RaveMusicResultDialog, OnCountStop, 0, 1, 2, 3, 4, 5)
ANIMATION_EVENT(Zav::RaveMusicResultDialog, OnFinish)

namespace Zav {

void RaveCountAnimationView::Update() {
    constexpr int Numbers = 1'000;
    _digits->SetText(std::to_string(Random::Shared().Int(0, Numbers)));
}

void RaveMusicResultDialog::Initialize(const RaveData& data, int musicCount) { _breakdown->Show(data, musicCount); }

Task<> RaveMusicResultDialog::OpenAsync() {
    gameObject().SetActive(true);
    for (const auto& view : _countAnimationViews)
        view->gameObject().SetActive(false);
    _animation->Play();
    co_await Until([this] { return !_isPlay; });
}

void RaveMusicResultDialog::OnSkip() {
    const auto state = _animation->GetState();
    if (!_isPlay || state->NormalizedTime() > SkipRange)
        return;
    state->SetNormalizedTime(SkipRange);
    _countingSound.Dispose();
    for (const auto& view : _countAnimationViews)
        view->gameObject().SetActive(false);
}

void RaveMusicResultDialog::OnCountStart(int index) {
    _countAnimationViews.at(size_t(index))->gameObject().SetActive(true);
    _countingSound.Dispose();
    _countingSound = PlayCountingSound();
}

void RaveMusicResultDialog::OnCountStop(int index) {
    _countAnimationViews.at(size_t(index))->gameObject().SetActive(false);
    if (_countingSound) // two counters may stop at once
        SoundPlayer::SE().Play(OutgameSE::CountdownAlart);
    _countingSound.Dispose();
}

void RaveMusicResultDialog::OnFinish() {
    _countingSound.Dispose();
    _isPlay = false;
}

} // namespace Zav
