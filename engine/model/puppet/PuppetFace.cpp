/*
 * Drives a puppet's expression, eyelids and mouth. Expressions add weighted offsets to the pose
 * first; in the later overlay stage the blink scales its parameter and the mouth adds to its own.
 * The automatic mouth does not touch the pose but feeds `PuppetMouth`.
 */
#include "engine/model/puppet/PuppetFace.h"

#include "engine/core/GameObject.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"

COMPONENT(engine::PuppetExpressions)
COMPONENT(engine::PuppetEyeBlink)
COMPONENT(engine::PuppetMouth)
COMPONENT(engine::PuppetAutoMouth)

namespace engine {

void PuppetExpressions::Drive(PuppetPose& pose, float seconds) {
    // `NoExpression` becomes a huge index that fails the range tests below. Its fade time is then
    // 0, so all weights drop to 0 at once.
    const auto current = size_t(_currentIndex);
    const bool isFirstFrame = _weights.size() != _expressions.size();
    const float fadeTime = current < _expressions.size() && _expressions[current] ? _expressions[current]->fadeTime : 0;
    const float step = isFirstFrame || fadeTime <= 0 ? 1 : seconds / fadeTime;
    _weights.resize(_expressions.size());

    // The other expressions lose weight in proportion to their own, so the sum stays 1 even when a fade is interrupted.
    const float before = current < _weights.size() ? _weights[current] : 0, after = Clamp01(before + step);
    for (size_t i = 0; i < _weights.size(); ++i) {
        // With weights 0.6 and 0.4 (the current one) and a step of 0.2, the current gets 0.6 and
        // the other 0.6 * 0.4 / 0.6 = 0.4.
        _weights[i] = i == current ? after : after < 1 ? _weights[i] * (1 - after) / (1 - before) : 0;
        if (_weights[i] > 0 && _expressions[i])
            for (const auto& [parameter, offset] : _expressions[i]->offsets)
                pose.Add(parameter, offset * _weights[i]);
    }
}

void PuppetEyeBlink::ScheduleBlink() { _time = -Random::Shared().Float(_interval.x, _interval.y); }

void PuppetEyeBlink::Drive(PuppetPose& pose, float seconds) {
    _time += seconds;
    if (_time > _blink.EndTime())
        ScheduleBlink();
    // Multiplied, so eyes that an expression holds half open return to half open after the blink.
    pose.Set(_parameter, pose.Get(_parameter) * _blink.At(_time));
}

void PuppetAutoMouth::Update() {
    _phase += Time::Delta() * _timeScale;
    // `stress` swings between 0.4 and 1 at a slower rate, so successive syllables open the mouth
    // by different amounts.
    const double syllable = std::abs(std::sin(_phase)), stress = 0.7 + 0.3 * std::sin(_phase * 0.77);
    if (const auto mouth = GetComponent<PuppetMouth>())
        mouth->SetOpening(float(syllable * stress));
}

} // namespace engine
