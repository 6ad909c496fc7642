/*
 * Implements tracks that switch an object on and off, apply clips, send signals, start sounds or
 * play other timelines. Each `MakePlayer` copies the track's parts or signals into a local player
 * class, so directors that play the same timeline do not share progress. `Show` sets what follows
 * from a time alone, such as the active state and animated values, while `Pass` does what should
 * happen once on the way, such as events and sounds.
 */
#include "engine/animation/Tracks.h"

#include "engine/core/GameObject.h"

#include <algorithm>
#include <limits>

TIMELINE_TRACK(engine::ActivationTrack)
TIMELINE_TRACK(engine::AnimationTrack)
TIMELINE_TRACK(engine::SignalTrack)
TIMELINE_TRACK(engine::SoundTrack)
TIMELINE_TRACK(engine::NestedTrack)

namespace engine {
namespace {

/// Returns the index of the part that began last, or the number of parts if none has begun.
template <class Part> size_t FindCurrent(const std::vector<Part>& parts, double time) {
    // The number of parts stands for none. With starts at 0 and 2, time 1 gives index 0 and time 3
    // gives 1; of two parts with the same start, the later in the list wins. The list need not be
    // sorted.
    size_t current = parts.size();
    for (size_t i = 0; i < parts.size(); ++i)
        if (parts[i].start <= time && (current == parts.size() || parts[i].start >= parts[current].start))
            current = i;
    return current;
}

template <class Part> double LastEnd(const std::vector<Part>& parts) {
    // Parts may overlap or be out of order, so each end is compared; without parts the result is
    // 0.
    double end = 0;
    for (const Part& part : parts)
        end = std::max(end, part.start + part.Length());
    return end;
}

} // namespace

// ---- activation

double ActivationTrack::EndTime() const { return LastEnd(parts); }

std::unique_ptr<TrackPlayer> ActivationTrack::MakePlayer(GameObject& root) const {
    class Player : public TrackPlayer {
      public:
        Player(Ptr<GameObject> target, std::vector<Part> parts) : _target(target), _parts(std::move(parts)) {}

        void Show(double time) override {
            bool isActive = std::any_of(_parts.begin(), _parts.end(), [&](const Part& part) {
                // The end is exclusive: a part from 0 that lasts 1.5 is over at 1.5, where another
                // can take over without the object being switched off between them.
                return time >= part.start && time < part.start + part.duration;
            });
            // The target may be missing, and comparing first avoids a `SetActive` call on frames
            // where nothing changes.
            if (_target && _target->IsActive() != isActive)
                _target->SetActive(isActive);
        }

      private:
        Ptr<GameObject> _target;
        std::vector<Part> _parts;
    };
    return std::make_unique<Player>(FindTarget(root), parts);
}

// ---- animation

double AnimationTrack::Part::Length() const {
    // A duration set on the part wins over the clip's own; a part with neither lasts as long as a
    // generated clip.
    return duration > 0 ? duration : clip ? clip->Length() : Clip::GeneratedLength;
}

double AnimationTrack::EndTime() const { return LastEnd(parts); }

std::unique_ptr<TrackPlayer> AnimationTrack::MakePlayer(GameObject& root) const {
    class Player : public TrackPlayer {
      public:
        Player(Ptr<GameObject> target, std::vector<Part> parts) : _target(target), _parts(std::move(parts)) {
            for (const Part& part : _parts) {
                // Added even for a part without a clip, so that `_clips` and `_parts` share their
                // indices.
                BoundClip& clip = _clips.emplace_back(part.clip);
                if (_target && part.clip)
                    clip.Bind(*_target);
            }
        }

        void Show(double time) override {
            size_t current = FindCurrent(_parts, time);
            // After its end a part holds its last time until another begins: a part of 1 second
            // that started at 2 still shows its time 1 at 5. Before the first part nothing is
            // applied.
            if (current < _parts.size())
                _clips[current].Apply(std::min(time - _parts[current].start, _parts[current].Length()));
        }

        void Pass(const Passage& passage) override {
            // Visits all parts and not just the current one, because one step can cross several.
            // The target is tested on each round, since an event may have destroyed it.
            for (size_t i = 0; i < _parts.size() && _target; ++i)
                if (auto inside = passage.Within(_parts[i].start, _parts[i].Length()))
                    _clips[i].SendEvents(*inside, *_target, WasStopped());
        }

      private:
        Ptr<GameObject> _target;
        std::vector<Part> _parts;
        std::vector<BoundClip> _clips;
    };
    return std::make_unique<Player>(FindTarget(root), parts);
}

// ---- signals

double SignalTrack::EndTime() const {
    // Signals have no length, so the track ends at the latest one.
    double end = 0;
    for (const AnimationEvent& signal : signals)
        end = std::max(end, double(signal.time));
    return end;
}

std::unique_ptr<TrackPlayer> SignalTrack::MakePlayer(GameObject& root) const {
    class Player : public TrackPlayer {
      public:
        Player(Ptr<GameObject> target, std::vector<AnimationEvent> signals)
            : _target(target), _signals(std::move(signals)) {
            // Sorts the player's copy and leaves the track as written; signals at the same time
            // keep their order.
            std::stable_sort(_signals.begin(), _signals.end(), [](auto& a, auto& b) { return a.time < b.time; });
        }

        void Pass(const Passage& passage) override {
            AnimationEvent::SendPassed(_signals, passage, _target, WasStopped());
        }

      private:
        Ptr<GameObject> _target;
        std::vector<AnimationEvent> _signals;
    };
    return std::make_unique<Player>(FindTarget(root), signals);
}

// ---- sounds

static SoundTrack::Starter& SoundStarter() {
    static SoundTrack::Starter starter;
    return starter;
}

void SoundTrack::SetStarter(Starter starter) { SoundStarter() = std::move(starter); }

double SoundTrack::EndTime() const { return LastEnd(parts); }

std::unique_ptr<TrackPlayer> SoundTrack::MakePlayer(GameObject&) const {
    class Player : public TrackPlayer {
      public:
        explicit Player(std::vector<Part> parts) : _parts(std::move(parts)) {}
        // The director's `Play` drops old players without stopping them, so destruction has to end
        // the sounds as well.
        ~Player() override { Stop(); }

        void Pass(const Passage& passage) override {
            // A sound starts when a passage contains its start, so a seek into its middle leaves
            // it silent. Without a starter nothing plays.
            for (const Part& part : _parts)
                if (passage.Contains(part.start) && SoundStarter())
                    _playing.push_back(SoundStarter()(part.sound));
        }

        void Stop() override {
            // The list is emptied before the sounds are disposed of, so another stop, even one
            // made during this loop, does not dispose of them twice.
            for (const Disposable& sound : std::exchange(_playing, {}))
                sound.Dispose();
        }

      private:
        std::vector<Part> _parts;
        std::vector<Disposable> _playing;
    };
    return std::make_unique<Player>(parts);
}

// ---- nested timelines

double NestedTrack::Part::Length() const { return timeline ? timeline->Duration() : 0; }

double NestedTrack::EndTime() const { return LastEnd(parts); }

std::unique_ptr<TrackPlayer> NestedTrack::MakePlayer(GameObject& root) const {
    class Player : public TrackPlayer {
      public:
        Player(Ptr<GameObject> target, std::vector<Part> parts) : _parts(std::move(parts)) {
            // A part without a timeline, or a track without a target, gets a plain `TrackPlayer`
            // that shows and fires nothing, which keeps the indices in step with `_parts`.
            for (const Part& part : _parts)
                _players.push_back(target && part.timeline ? std::make_unique<TimelinePlayers>(part.timeline, *target)
                                                           : std::make_unique<TrackPlayer>());
        }

        void Show(double time) override {
            size_t current = FindCurrent(_parts, time);
            if (current < _parts.size())
                _players[current]->Show(std::min(time - _parts[current].start, _parts[current].Length()));
        }

        void Pass(const Passage& passage) override {
            // A nested timeline receives the passage in its own time: a step from 1.9 to 2.2
            // reaches a part that starts at 2 as 0 to 0.2, with 0 included.
            for (size_t i = 0; i < _parts.size(); ++i)
                if (auto inside = passage.Within(_parts[i].start, _parts[i].Length()))
                    _players[i]->Pass(*inside);
        }

        void Stop() override {
            // The stop has to travel down, so that nested sounds end and a nested `Pass` still
            // running breaks off.
            TrackPlayer::Stop();
            for (auto& player : _players)
                player->Stop();
        }

      private:
        std::vector<Part> _parts;
        std::vector<std::unique_ptr<TrackPlayer>> _players;
    };
    return std::make_unique<Player>(FindTarget(root), parts);
}

} // namespace engine
