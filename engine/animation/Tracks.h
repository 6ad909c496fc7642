#pragma once
#include "engine/animation/BoundClip.h"
#include "engine/animation/Timeline.h"
#include "engine/core/Disposable.h"

namespace engine {

/// Its target is active during these parts, and inactive at all other times.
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

/// Plays clips on its target. The clip that began last counts, and holds its end until the next begins.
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

    /// Starts a sound by the name that stands in the timeline. Disposing of it stops the sound.
    using Starter = std::function<Disposable(const std::string& sound)>;
    /// Whoever knows the sounds sets this once. Without it the tracks are silent.
    static void SetStarter(Starter starter);

    double EndTime() const override;
    std::unique_ptr<TrackPlayer> MakePlayer(GameObject& root) const override;

    MORE_FIELDS(TimelineTrack, parts)
};

/// Plays other timelines on its target. The one that began last counts, and holds its end until the next begins.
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
