#pragma once
#include "engine/core/Stream.h"
#include "engine/model/SkeletonData.h"

namespace engine {

/// A notification from a `MotionPlayer`.
struct MotionNotification {
    int track;
    std::shared_ptr<const Motion> motion;
    const Motion::Event* event; ///< null when the motion has come to its end
};

/// Plays motions on a skeleton. Each track plays its motions in sequence; higher tracks override lower ones.
class MotionPlayer {
  public:
    explicit MotionPlayer(std::shared_ptr<const SkeletonData> data) : _data(std::move(data)) {}
    MotionPlayer(const MotionPlayer&) = delete;

    /// Replaces the track's current motion and clears its queue. Throws `UnknownNameError`.
    void Play(std::string_view motion, int track = 0, bool isLooping = false);
    /// Starts `delay` seconds after the previous motion ends, or earlier if negative. A looping motion ends after its
    /// current loop.
    void Queue(std::string_view motion, int track = 0, bool isLooping = false, float delay = 0);

    /// The cross-fade time between motions.
    void SetMixSeconds(float value) { _mixSeconds = value; }

    /// Fires when a motion or one of its loops ends, but not for a motion that was replaced.
    const Stream<MotionNotification>& OnEnd() const { return _ends; }
    const Stream<MotionNotification>& OnEvent() const { return _events; }

    /// Advances the time. A new motion shows its first frame.
    void Advance(float seconds);
    void Apply(Pose& pose);
    /// Publishes the events passed since the last call.
    void PublishEvents();

  private:
    struct Playing {
        std::shared_ptr<const BoundMotion> bound;
        bool isLooping = false;
        double time = 0; ///< continues beyond the end
        bool isNew = true;
        float mixed = 0; ///< seconds since its cross-fade began
    };
    struct Waiting {
        Playing playing;
        float delay;
    };
    struct Track {
        int number;
        std::vector<Playing> playing; ///< the last one fades in over the others
        std::vector<Waiting> waiting;
    };

    Playing Find(std::string_view motion, bool isLooping) const;
    Track& At(int number);
    void Advance(Track& track, float seconds);
    /// Records the events passed if this is the track's current motion.
    void Advance(Playing& playing, float seconds, const Track* reporting);
    float Share(const Playing& playing) const;
    void Apply(const Playing& playing, Pose& pose) const;

    std::shared_ptr<const SkeletonData> _data;
    float _mixSeconds = 0;
    std::vector<Track> _tracks; ///< by track index
    std::vector<MotionNotification> _news;
    Subject<MotionNotification> _ends, _events;
    Pose _below, _mixing; ///< scratch space
};

} // namespace engine
