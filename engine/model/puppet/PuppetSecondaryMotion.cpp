/*
 * Adds offsets to the pose it is given, from sine waves on a running clock and from a simulated
 * spring that trails a weighted sum of parameters.
 */
#include "engine/model/puppet/PuppetSecondaryMotion.h"

#include "engine/core/GameObject.h"
#include "engine/core/Random.h"

COMPONENT(engine::PuppetWaves)
COMPONENT(engine::PuppetSpring)

namespace engine {

void PuppetWaves::Awake() { _time = Random::Shared().Float(0, 60); }

void PuppetWaves::Drive(PuppetPose& pose, float seconds) {
    _time += seconds;
    for (const Wave& wave : _waves)
        if (wave.period > 0)
            pose.Add(wave.parameter, wave.amplitude * float(std::sin(2 * Pi * _time / wave.period)));
}

void PuppetSpring::Drive(PuppetPose& pose, float seconds) {
    constexpr float LongestStep = 1.f / 120; // a long frame in one step would make the spring diverge
    float anchor = 0;
    for (const auto& [parameter, factor] : _inputs)
        anchor += pose.Get(parameter) * factor;
    // Starting on the anchor keeps the spring from swinging when it is enabled.
    if (!_position)
        _position = anchor, _velocity = 0;

    const float omega = 2 * Pi * _frequency;
    for (float left = seconds; left > 0; left -= LongestStep) {
        const float step = std::min(left, LongestStep);
        // Velocity changes first and the position uses the new one, which keeps the oscillation
        // stable. A frame of 0.02 seconds takes two full steps and a shorter third.
        _velocity += (omega * omega * (anchor - *_position) - 2 * _damping * omega * _velocity) * step;
        *_position += _velocity * step;
    }
    pose.Add(_output, *_position - anchor);
}

} // namespace engine
