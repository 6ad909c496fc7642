/*
 * Connects the tracks of a clip to properties of live objects, and writes their values for a given
 * time. `Prepare` or `Bind` has to come first, because `Apply` visits just the bindings that
 * exist. To blend, call `RememberPresent` after that and before `Apply`: resolving the properties
 * again discards the captured values. Each binding stores the index of its track, since tracks
 * without a property have no binding.
 */
#include "engine/animation/BoundClip.h"

#include "engine/core/GameObject.h"
#include "engine/core/Log.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

void BoundClip::Prepare(GameObject& root) {
    const auto& tracks = _clip->Tracks();
    auto isThere = [](const Binding& binding) { return bool(binding.property); };
    // One missing track makes the sizes differ, so every call tries again until all are found. A
    // property that has become invalid also causes a full rebuild.
    if (_bindings.size() == tracks.size() && std::all_of(_bindings.begin(), _bindings.end(), isThere))
        return;
    _bindings.clear();
    _bindings.reserve(tracks.size());
    for (size_t i = 0; i < tracks.size(); ++i) {
        const AnimatedTrack& track = tracks[i];
        AnimatedProperty property;
        if (Transform* object = root.transform().Find(track.object))
            property = AnimatedProperty::Find(object->gameObject(), track.component, track.property);
        if (property)
            _bindings.push_back({property, i});
    }
}

void BoundClip::Bind(GameObject& root) {
    Prepare(root);
    if (std::exchange(_isBound, true)) // later bindings are silent, because objects may come and go
        return;
    const auto& tracks = _clip->Tracks();
    for (size_t i = 0; i < tracks.size(); ++i) {
        const AnimatedTrack& track = tracks[i];
        if (std::ranges::find(_bindings, i, &Binding::track) == _bindings.end())
            Log::Error("clip \"" + std::string(_clip->Name()) + "\": " + root.FullPath() + " has no \"" + track.object +
                       "\" with " + track.component + (track.component.empty() ? "" : ".") + track.property);
    }
}

void BoundClip::RememberPresent() {
    for (Binding& binding : _bindings)
        binding.property.Read(binding.before.data());
}

void BoundClip::Apply(double time, float share) {
    if (!_clip)
        return;
    const float at = float(Playhead::Wrapped(time, _clip->Length(), _clip->IsLooping()));
    const auto& tracks = _clip->Tracks();
    for (size_t i = 0; i < _bindings.size(); ++i) {
        Binding& binding = _bindings[i];
        if (const auto& sprites = tracks[binding.track].sprites; !sprites.empty()) {
            // Finds the first key after the time, so the one before it is in force. With keys at
            // 0.2 and 0.5, a time of 0.3 shows the first sprite and 0.5 the second; 0.1, before
            // all keys, shows the first too. Sprites ignore `share`.
            auto next = sprites.upper_bound(at);
            binding.property.Write((next == sprites.begin() ? next : std::prev(next))->second);
            continue;
        }
        std::array<float, AnimatedProperty::MostNumbers> values{};
        Evaluate(tracks[binding.track], binding.property, at, values.data());
        if (share < 1)
            Mix(binding, share, values.data());
        binding.property.Write(values.data()); // runs game code, which may also change other bindings
    }
}

void BoundClip::Evaluate(const AnimatedTrack& track, const AnimatedProperty& property, float time, float* values) {
    const std::vector<Curve>& curves = track.curves;
    const size_t count = size_t(property.Count());
    if (curves.size() == 1) {
        float value = curves.front().At(time);
        // The other two angles stay at the 0 that `Apply` filled in.
        if (property.IsAngle())
            values[2] = value; // a single number is the rotation about z
        else
            std::fill_n(values, count, value);
        return;
    }
    if (curves.size() < count) // the other components keep their values
        property.Read(values);
    // Surplus curves are ignored, which keeps the writes within the property's count.
    for (size_t i = 0; i < std::min(count, curves.size()); ++i)
        values[i] = curves[i].At(time);
}

void BoundClip::Mix(const Binding& binding, float share, float* values) {
    for (size_t i = 0; i < size_t(binding.property.Count()); ++i) {
        float way = values[i] - binding.before[i];
        // From 350 to 10 the plain difference is -340. Dividing by 360 rounds to -1, so the way
        // becomes 20, and a share of 0.5 gives 360 instead of 180.
        if (binding.property.IsAngle()) // the shorter way round
            way -= 360 * std::round(way / 360);
        values[i] = binding.before[i] + way * share;
    }
}

void BoundClip::SendEvents(const Passage& passage, GameObject& from, const std::function<bool()>& isOver) const {
    if (!_clip || _clip->Events().empty())
        return;
    auto clip = _clip; // keeps the clip alive while events run
    Playhead::EachRound(passage, clip->Length(), clip->IsLooping(),
                        [&](const Passage& round) { AnimationEvent::SendPassed(clip->Events(), round, from, isOver); });
}

} // namespace engine
