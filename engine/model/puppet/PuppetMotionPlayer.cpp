/*
 * Builds each frame's pose by layering the playing motions, oldest first, over a stored start
 * pose. Play appends a motion, and Drive advances all of them, drops those that are covered and
 * stops when the last one ends.
 */
#include "engine/model/puppet/PuppetMotionPlayer.h"

#include "engine/animation/Playhead.h"
#include "engine/core/GameObject.h"

COMPONENT(engine::PuppetMotionPlayer)

namespace engine {

bool PuppetMotionPlayer::Play(std::shared_ptr<const PuppetMotion> motion, MotionPriority priority, float speed) {
    if (!motion || (priority != MotionPriority::Force && priority <= _priority))
        return false;
    _playing.push_back({std::move(motion), speed});
    _priority = priority;
    return true;
}

void PuppetMotionPlayer::Stop() {
    _playing.clear();
    _priority = MotionPriority::None;
    _start.reset();
}

void PuppetMotionPlayer::FinishFades() {
    if (!_playing.empty())
        _playing.back().fade = 1;
}

void PuppetMotionPlayer::Drive(PuppetPose& pose, float seconds) {
    if (_playing.empty())
        return;
    if (!_start)
        _start = pose;
    // Starts again from the stored pose, since blending onto last frame's result would compound
    // the fades. The copy also gives the sample the puppet's parameters.
    _sample = pose = *_start;

    size_t hidden = 0; // motions below one that has fully faded in
    for (size_t i = 0; i < _playing.size(); ++i) {
        auto& [motion, speed, time, fade] = _playing[i];
        time += seconds * speed;
        fade = motion->fadeTime > 0 ? Clamp01(fade + seconds / motion->fadeTime) : 1;
        if (fade >= 1)
            hidden = i;
        const auto at = float(Playhead::Wrapped(time, motion->length, motion->isLooping));
        _sample.Reset();
        for (const auto& [parameter, curve] : motion->curves)
            _sample.Set(parameter, curve.At(at));
        // Eases the linear fade in and out: 0.25 becomes a weight of about 0.16, while 0.5 stays
        // 0.5.
        pose.Blend(_sample, fade * fade * (3 - 2 * fade));
    }
    _playing.erase(_playing.begin(), _playing.begin() + ptrdiff_t(hidden));

    if (const Playing& current = _playing.back();
        !current.motion->isLooping && current.time >= current.motion->length) {
        // Stops before notifying, so that a listener can play a motion of the same priority at
        // once without losing it.
        Stop();
        _ended.Publish({});
    }
}

} // namespace engine
