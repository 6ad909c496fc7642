/*
 * Turns named motions into a pose over time. Play and Queue change the lists of a track, Advance
 * moves the clocks and records passed events in _news, Apply computes the pose, and PublishEvents
 * sends out the records. Within a track the oldest playing motion is the base, and later ones fade
 * in over it. Each track keeps at least one playing motion, so front() and back() are valid.
 */
#include "engine/model/MotionPlayer.h"

#include "engine/animation/Playhead.h"

#include <algorithm>

namespace engine {
namespace {

/// The empty motion that a track plays before its first one.
const std::shared_ptr<const BoundMotion>& Rest() {
    // Its length is 0, so a motion queued on a fresh track waits for its delay alone. The pointer
    // is never freed and thus outlives other statics.
    static auto& rest = *new std::shared_ptr<const BoundMotion>(
        std::make_shared<const BoundMotion>(BoundMotion{std::make_shared<const Motion>(), {}, {}}));
    return rest;
}

// A curve without keys leaves the value alone, so that of the lower tracks shows through.
void Set(float& value, const Curve& curve, float time, float rest) {
    if (!curve.Keys().empty())
        value = rest + curve.At(time);
}
void Scale(float& value, const Curve& curve, float time, float rest) {
    if (!curve.Keys().empty())
        value = rest * curve.At(time);
}

} // namespace

MotionPlayer::Playing MotionPlayer::Find(std::string_view motion, bool isLooping) const {
    // The first motion of a figure starts without a cross-fade.
    const float mixed = _tracks.empty() ? std::numeric_limits<float>::infinity() : 0;
    if (auto bound = _data->FindMotion(motion))
        return {std::move(bound), isLooping, 0, true, mixed};
    throw UnknownNameError("the figure has no motion \"" + std::string(motion) + "\"");
}

MotionPlayer::Track& MotionPlayer::At(int number) {
    // Tracks stay sorted by number, the order in which Apply stacks them: with 0 and 3 present, 1
    // is inserted before 3.
    auto track = std::find_if(_tracks.begin(), _tracks.end(), [&](const Track& t) { return t.number >= number; });
    if (track == _tracks.end() || track->number != number)
        track = _tracks.insert(track, {number, {{Rest(), false, 0, false}}, {}});
    return *track;
}

void MotionPlayer::Play(std::string_view motion, int number, bool isLooping) {
    // Has to run before At, which may add a track: Find can throw, and it checks whether there are
    // tracks yet.
    Playing next = Find(motion, isLooping);
    At(number).waiting.clear();
    std::vector<Playing>& playing = At(number).playing;
    if (playing.back().isNew) { // it was never visible
        // Keeps the start without a cross-fade when the figure's first motion is replaced before
        // it has advanced.
        next.mixed = playing.back().mixed;
        playing.pop_back();
    }
    playing.push_back(std::move(next));
}

void MotionPlayer::Queue(std::string_view motion, int number, bool isLooping, float delay) {
    Playing next = Find(motion, isLooping);
    Track& track = At(number);
    Playing& before = track.waiting.empty() ? track.playing.back() : track.waiting.back().playing;
    // At 7.5 s in a loop of 2 s the time becomes 1.5, so without a delay the next motion starts
    // 0.5 s later.
    if (before.isLooping) {
        before.isLooping = false;
        before.time = std::fmod(before.time, double(before.bound->motion->length));
    }
    track.waiting.push_back({std::move(next), delay});
}

void MotionPlayer::Advance(float seconds) {
    for (Track& track : _tracks)
        Advance(track, seconds);
}

void MotionPlayer::Advance(Track& track, float seconds) {
    for (Playing& playing : track.playing)
        Advance(playing, seconds, &playing == &track.playing.back() ? &track : nullptr);
    while (!track.waiting.empty()) {
        const Playing& last = track.playing.back();
        // With a length of 2, no delay and a time of 2.1, the next motion starts 0.1 s in, so no
        // time is lost between frames.
        const double late = last.time - last.bound->motion->length - track.waiting.front().delay;
        if (late < 0)
            break;
        track.playing.push_back(std::move(track.waiting.front().playing));
        track.waiting.erase(track.waiting.begin());
        track.playing.back().time = late;
        // Zero seconds still records the events up to late, because a new motion reports from its
        // start.
        Advance(track.playing.back(), 0, &track);
    }
    // Removes the motions that a later one has completely replaced.
    auto covering = std::find_if(track.playing.rbegin(), track.playing.rend(),
                                 [&](const Playing& playing) { return Share(playing) >= 1; });
    // base() - 1 is the covering motion itself, which stays as the new front.
    if (covering != track.playing.rend())
        track.playing.erase(track.playing.begin(), covering.base() - 1);
}

void MotionPlayer::Advance(Playing& playing, float seconds, const Track* reporting) {
    const double from = playing.isNew ? 0 : playing.time;
    const bool isNew = std::exchange(playing.isNew, false);
    if (!isNew) {
        playing.time += seconds;
        playing.mixed += seconds;
    }
    if (!reporting)
        return;
    const std::shared_ptr<const Motion>& motion = playing.bound->motion;
    Playhead::EachRound({from, playing.time, isNew}, motion->length, playing.isLooping, [&](const Passage& passed) {
        for (const Motion::Event& event : motion->events)
            if (passed.Contains(event.time))
                _news.push_back({reporting->number, motion, &event});
        if (passed.from < motion->length && passed.to >= motion->length)
            _news.push_back({reporting->number, motion, nullptr});
    });
}

void MotionPlayer::PublishEvents() {
    // The index and the copy hold up when a subscriber calls Advance, which can make _news grow
    // and move.
    for (size_t i = 0; i < _news.size(); ++i) {
        const MotionNotification news = _news[i];
        Scheduler::Call([&] { (news.event ? _events : _ends).Publish(news); });
    }
    _news.clear();
}

float MotionPlayer::Share(const Playing& playing) const {
    // A quarter through the fade, part is 0.25 and the share 0.0625 * 2.5 = 0.156. A mix time of 0
    // gives 1 without a division.
    const float part = playing.mixed < _mixSeconds ? playing.mixed / _mixSeconds : 1;
    return part * part * (3 - 2 * part);
}

void MotionPlayer::Apply(Pose& pose) {
    pose = _data->Rest();
    for (const Track& track : _tracks) {
        if (track.playing.size() > 1)
            _below = pose;
        Apply(track.playing.front(), pose);
        for (size_t i = 1; i < track.playing.size(); ++i) {
            // Each later motion starts from the pose below this track, not from the motion it
            // fades over, so what it leaves out fades back to the lower tracks.
            _mixing = _below;
            Apply(track.playing[i], _mixing);
            pose.MoveTo(_mixing, Share(track.playing[i]));
        }
    }
}

void MotionPlayer::Apply(const Playing& playing, Pose& pose) const {
    const Motion& motion = *playing.bound->motion;
    const auto time = float(Playhead::Wrapped(playing.time, motion.length, playing.isLooping));
    for (size_t i = 0; i < motion.bones.size(); ++i) {
        const int bone = playing.bound->bones[i];
        if (bone < 0)
            continue;
        const Motion::BoneTrack& track = motion.bones[i];
        const BoneTransform& rest = _data->Rest().bones[size_t(bone)];
        BoneTransform& place = pose.bones[size_t(bone)];
        Set(place.x, track.x, time, rest.x);
        Set(place.y, track.y, time, rest.y);
        Set(place.angle, track.angle, time, rest.angle);
        Scale(place.scaleX, track.scaleX, time, rest.scaleX);
        Scale(place.scaleY, track.scaleY, time, rest.scaleY);
    }
    for (size_t i = 0; i < motion.slots.size(); ++i) {
        const int slot = playing.bound->slots[i];
        if (slot < 0)
            continue;
        const Motion::SlotTrack& track = motion.slots[i];
        SlotState& look = pose.slots[size_t(slot)];
        Set(look.color.r, track.red, time, 0);
        Set(look.color.g, track.green, time, 0);
        Set(look.color.b, track.blue, time, 0);
        Set(look.color.a, track.alpha, time, 0);
        // The changes are sorted, so the last one already reached wins; before the first, the pose
        // keeps its attachment.
        for (const auto& [start, attachment] : track.attachments)
            if (start <= time)
                look.attachment = attachment;
    }
}

} // namespace engine
