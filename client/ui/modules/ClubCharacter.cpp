/*
 * Turns calls that name a dance movement into animation clips and pose sprites on one figure.
 * Movements with several phases queue timed steps, which Update runs once they are due, so
 * stopping a movement means dropping its pending steps as well as its clip. Poses index the
 * sprites that LoadAsync fetched, and a position without sprites shows neither figure nor shadow.
 */
#include "client/ui/modules/ClubCharacter.h"

#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureExtensions.h"
#include "engine/core/GameObject.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"

COMPONENT(Zav::ClubCharacter)

namespace Zav {

void ClubCharacter::Awake() {
    constexpr size_t UsualSteps = 16;
    _taskList.reserve(UsualSteps);
    if (_layerConfig)
        _layerConfig->Apply(*_animation);
    _good = _animation->GetState("Good");
}

Task<> ClubCharacter::LoadAsync(int clothId, Card::SDPose pose) {
    const CancellationToken isOutdated = _loadCanceller.Token();
    if (clothId != _clothId) {
        auto sprites = clothId == 0 ? decltype(_sprites)() : co_await LoadSDSpriteAllAsync(clothId, _isDj);
        // A later call may have outdated this one during the wait; going on would overwrite its
        // sprites.
        if (isOutdated.IsCanceled())
            co_return;
        _sprites = std::move(sprites);
        _clothId = clothId;
        for (const auto& sprite : _sprites)
            PrepareForDrawing(sprite);
    }
    ChangePose(pose);
    _shadow->gameObject().SetActive(_renderer->GetSprite() != nullptr);
    _renderer->SetColor(Color::White);
}

Task<> ClubCharacter::FadeAsync(float alpha, float totalTime) {
    _shadow->gameObject().SetActive(!_sprites.empty());
    Color end = _renderer->GetColor();
    end.a = alpha;
    co_await Tween::Between<Color>(_renderer->GetColor(), end, totalTime,
                                   [this](Color color) { _renderer->SetColor(color); })
        .SetEase(Ease::Linear)
        .TieTo(*this)
        .Wait();
    _shadow->gameObject().SetActive(!_sprites.empty() && alpha > 0);
}

void ClubCharacter::ChangePose(Card::SDPose pose) {
    _currentPose = pose;
    _renderer->SetSprite(size_t(pose) < _sprites.size() ? _sprites[size_t(pose)] : nullptr);
}

// ---- movements

void ClubCharacter::Play(std::string_view animationName) {
    _animation->Stop(animationName);
    _animation->Play(animationName);
}

void ClubCharacter::PlayIdle() {
    _taskList.clear();
    _animation->Stop();
    _animation->Play("Idle");
    // A random starting point keeps several characters from idling in step.
    _animation->GetState("Idle")->SetNormalizedTime(Random::Shared().Float());
}

void ClubCharacter::PlayFinish(Card::SDPose pose) {
    ChangePose(pose);
    // PlayIdle stops the running clips, so it has to come before Long_e.
    PlayIdle();
    Play("Long_e");
}

void ClubCharacter::PlayGood() {
    Play("Transition");
    // A fade still queued from the previous dance would slow the new one down.
    Drop(Step::FadeOutGood);
    Schedule(Step::GoodPose, TransitionSeconds);
    Schedule(Step::GoodLoop, 2 * TransitionSeconds);
}

void ClubCharacter::StopGood(Card::SDPose pose) {
    for (Step step : {Step::GoodPose, Step::GoodLoop, Step::FadeOutGood})
        Drop(step);
    _animation->Stop("Good");
    ChangePose(pose);
}

void ClubCharacter::FadeOutGood() {
    Drop(Step::FadeOutGood);
    if (_good->IsPlaying())
        Schedule(Step::FadeOutGood, 0);
}

/// The dance ends at one of the two points of its loop at which the character stands upright.
void ClubCharacter::SlowDownGood() {
    constexpr float AlmostThere = 0.995f;
    // The value climbs from 0 to 1 on the way to each stopping point, at 0.25 and 0.75 of the
    // loop. Halfway, at 0.5, it is 0.5, which gives speed 0.75. The speed nears zero at the end,
    // so the threshold is what ends the dance.
    const float way = std::fmod(2 * _good->NormalizedTime() + 0.5f, 1.f);
    if (way >= AlmostThere)
        return _animation->Stop("Good");
    _good->SetSpeed(1 - way * way);
    // Due now, but Update runs only steps whose time has passed, so this repeats in a later frame.
    Schedule(Step::FadeOutGood, 0);
}

void ClubCharacter::PlayLong() {
    Play("Long_s");
    Drop(Step::LongLoop);
    Schedule(Step::LongLoop, LongStartSeconds);
}

void ClubCharacter::StopLong(bool isSuccess) {
    // After a hold shorter than LongStartSeconds, the queued loop would otherwise start after the
    // release and keep playing.
    Drop(Step::LongLoop);
    _animation->Stop("Long_m");
    Play(isSuccess ? "Long_e" : "Long_b");
}

void ClubCharacter::StopLoopAnimations() {
    Drop(Step::LongLoop);
    Drop(Step::GoodLoop);
    _animation->Stop("Long_m");
    FadeOutGood();
}

// ---- scheduled steps

void ClubCharacter::Schedule(Step step, float seconds) {
    if (IsActiveAndEnabled()) // otherwise the step would never be removed from the list
        _taskList.push_back({Time::Now() + seconds, step});
}

void ClubCharacter::Drop(Step step) {
    std::erase_if(_taskList, [step](const TimedStep& task) { return task.Kind == step; });
}

void ClubCharacter::Run(Step step) {
    switch (step) {
    case Step::Spin:
        return Play("Spin");
    case Step::GoodPose:
        return ChangePose(Card::SDPose::Good);
    case Step::GoodLoop:
        // SlowDownGood may have left the speed close to zero.
        _good->SetSpeed(1);
        return Play("Good");
    case Step::FadeOutGood:
        return SlowDownGood();
    case Step::LongLoop:
        return Play("Long_m");
    }
}

void ClubCharacter::Update() {
    const float size = 1 - 0.5f * _body->LocalPosition().y;
    _shadow->SetLocalScale({size, size, size});
    // Going backwards keeps the remaining indices valid when a step is erased, and steps that Run
    // appends are not visited in this pass.
    for (size_t i = _taskList.size(); i-- > 0;)
        if (const TimedStep task = _taskList[i]; task.DueTime < Time::Now()) {
            _taskList.erase(_taskList.begin() + ptrdiff_t(i));
            Run(task.Kind);
        }
}

} // namespace Zav
