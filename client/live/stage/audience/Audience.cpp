/*
 * Animates one person and blends the main and sub colours. `SetColor` only notes the start, the
 * goal and the time of a fade; `Update` then carries it out over half a second and ends it.
 */
#include "client/live/stage/audience/Audience.h"

#include "engine/core/Random.h"
#include "engine/core/Time.h"

COMPONENT(Zav::Audience)

namespace Zav {
namespace {

constexpr float CrossFadeSeconds = 0.1f, ColorFadeSeconds = 0.5f;

} // namespace

void Audience::Start() {
    // Different random speeds keep the figures from moving in unison.
    for (const Animation::State& state : _animation->States())
        state->SetSpeed(Random::Shared().Float(0.2f, 0.5f));
}

void Audience::SetAnimation(int index) {
    if (const auto& states = _animation->States(); size_t(index) < states.size())
        _animation->CrossFade(states[size_t(index)], CrossFadeSeconds);
}

void Audience::SetAnimation(std::string_view name, float speed) {
    const auto& states = _animation->States();
    const auto found = std::ranges::find(states, name, &AnimationState::Name);
    if (found == states.end())
        return;
    (*found)->SetSpeed(speed);
    _animation->CrossFade(*found, CrossFadeSeconds);
}

void Audience::SetAnimationTime(float time) {
    constexpr float Pull = 0.2f;
    for (const Animation::State& state : _animation->States()) {
        // Finds the equivalent time closest to the target, so that the pull takes the short way
        // round the loop. For a state at 2.9 and a target of 0.1, the remainder is -0.2 and
        // `nearest` is -0.1; the pull moves it to -0.06, which is 0.94 in the loop.
        const float nearest = time + std::remainder(state->NormalizedTime() - time, 1.f);
        state->SetNormalizedTime(Lerp(nearest, time, Pull));
    }
}

void Audience::SetColor(Color mainColor, Color subColor) {
    // A fade that interrupts another starts from the colours shown now, so nothing jumps.
    _beginMainColor = _mainColorRenderer->GetColor();
    _beginSubColor = _subColorRenderer->GetColor();
    _endMainColor = mainColor;
    _endSubColor = subColor;
    _beginTime = Time::Now();
}

void Audience::SetLightColors(Color color1, Color color2) {
    _lightRenderer1->SetColor(color1);
    _lightRenderer2->SetColor(color2);
}

void Audience::Update() {
    if (!_beginTime)
        return;
    const float progress = Clamp01(float(Time::Now() - *_beginTime) / ColorFadeSeconds);
    _mainColorRenderer->SetColor(Lerp(_beginMainColor, _endMainColor, progress));
    _subColorRenderer->SetColor(Lerp(_beginSubColor, _endSubColor, progress));
    if (progress >= 1)
        _beginTime.reset();
}

} // namespace Zav
