/*
 * Builds clips in code and brings their data into the form that playback reads. Changes to tracks,
 * events or length set `_endTime` back to 0, and the next access to any of these runs `Finish`.
 * That happens inside const getters and rewrites the tracks and events in place.
 */
#include "engine/animation/Clip.h"

#include "engine/scene/AssetStore.h"

#include <algorithm>

ASSET(engine::Clip, {{"clip"}})

namespace engine {

Clip& Clip::SetLength(float value) {
    _length = value;
    _endTime = 0;
    return *this;
}

Clip& Clip::SetLooping(bool value) {
    _looping = value;
    return *this;
}

Clip& Clip::Move(AnimatedTrack track) {
    _tracks.push_back(std::move(track));
    _endTime = 0;
    return *this;
}

Clip& Clip::Call(AnimationEvent event) {
    _events.push_back(std::move(event));
    _endTime = 0;
    return *this;
}

std::string_view Clip::Name() const {
    std::string_view path = Path();
    // Without a slash, `rfind` returns the largest value and adding 1 wraps to 0, which keeps the
    // whole path.
    return _name.empty() ? path.substr(path.rfind('/') + 1) : _name;
}

namespace {

/// Makes a curve jump at its keys.
Curve WithSteps(const Curve& curve) {
    std::vector<CurveKey> keys = curve.Keys();
    for (CurveKey& key : keys)
        key.shape = CurveShape::Stepped;
    return Curve(std::move(keys));
}

} // namespace

void Clip::Finish() const {
    // A stable sort keeps events of the same time in the order they were added.
    std::stable_sort(_events.begin(), _events.end(), [](auto& a, auto& b) { return a.time < b.time; });
    float end = _events.empty() ? 0 : _events.back().time;
    for (AnimatedTrack& track : _tracks) {
        if (!track.colors.empty()) {
            track.curves.assign(4, {});
            for (auto& [time, color] : track.colors)
                for (auto [curve, value] : {std::pair(0, color.r), {1, color.g}, {2, color.b}, {3, color.a}})
                    track.curves[size_t(curve)].Add({time, value, CurveShape::Linear});
            // Emptied so that a later run keeps these curves instead of building them again.
            track.colors.clear();
        }
        if (track.component.empty() && track.property == "active") // nothing lies between on and off
            std::ranges::transform(track.curves, track.curves.begin(), WithSteps);
        for (const Curve& curve : track.curves)
            end = std::max(end, curve.EndTime());
        if (!track.sprites.empty())
            end = std::max(end, track.sprites.rbegin()->first);
    }
    if (IsEmpty())
        end = GeneratedLength;
    constexpr float Shortest = 1.f / 60; // a clip with a single pose lasts one frame
    // A length that was set wins, even if keys lie beyond it. The result is above 0, so `Finished`
    // does not repeat the work.
    _endTime = std::max(_length > 0 ? _length : end, Shortest);
}

} // namespace engine
