#pragma once
#include "engine/animation/BoundClip.h"
#include "engine/animation/Timeline.h"
#include "engine/core/Disposable.h"

namespace engine {

/// Activates its target during these parts and deactivates it otherwise.
class ActivationTrack final : public TimelineTrack {
  public:
    struct Part {
        float start = 0, duration = 0;
        double Length() const { return duration; }
        FIELDS(start, duration)
    };
    std::vector<Part> parts;

    double EndTime() const override;
    std::unique_ptr<TrackPlayer> MakePlayer(GameObject& root) const override;

    MORE_FIELDS(TimelineTrack, parts)
};

/// Plays clips on its target. The most recently started clip applies, and holds its last frame until the next starts.
class AnimationTrack final : public TimelineTrack {
  public:
    struct Part {
        float start = 0;
        std::shared_ptr<Clip> clip;
        float duration = 0; ///< 0 for the length of the clip
        double Length() const;
        FIELDS(start, clip, duration)
    };
    std::vector<Part> parts;

    double EndTime() const override;
    std::unique_ptr<TrackPlayer> MakePlayer(GameObject& root) const override;

    MORE_FIELDS(TimelineTrack, parts)
};

/// Calls operations of components, as the events of a clip do.
class SignalTrack final : public TimelineTrack {
  public:
    std::vector<AnimationEvent> signals;

    double EndTime() const override;
    std::unique_ptr<TrackPlayer> MakePlayer(GameObject& root) const override;

    MORE_FIELDS(TimelineTrack, signals)
};

/// Plays sounds, which end with the timeline.
class SoundTrack final : public TimelineTrack {
  public:
    struct Part {
        float start = 0;
        std::string sound;
        double Length() const { return 0; }
        FIELDS(start, sound)
    };
    std::vector<Part> parts;

    /// Starts a sound by its name in the timeline. Disposing the result stops the sound.
    using Starter = std::function<Disposable(const std::string& sound)>;
    /// Set once by the code that owns the sounds. Without it the tracks are silent.
    static void SetStarter(Starter starter);

    double EndTime() const override;
    std::unique_ptr<TrackPlayer> MakePlayer(GameObject& root) const override;

    MORE_FIELDS(TimelineTrack, parts)
};

/// Plays other timelines on its target. The most recently started one applies, and holds its last frame until the next
/// starts.
class NestedTrack final : public TimelineTrack {
  public:
    struct Part {
        float start = 0;
        std::shared_ptr<Timeline> timeline;
        double Length() const;
        FIELDS(start, timeline)
    };
    std::vector<Part> parts;

    double EndTime() const override;
    std::unique_ptr<TrackPlayer> MakePlayer(GameObject& root) const override;

    MORE_FIELDS(TimelineTrack, parts)
};

} // namespace engine
