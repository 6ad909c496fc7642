#pragma once
#include "engine/core/Stream.h"
#include "engine/model/SkeletonData.h"

namespace engine {

/// What a `MotionPlayer` tells on its way.
struct MotionNews {
    int track;
    std::shared_ptr<const Motion> motion;
    const Motion::Event* event; ///< null when the motion has come to its end
};

/// Plays motions on a skeleton. Each of its tracks plays one after another; what a higher track moves, the lower ones
/// do not.
class MotionPlayer {
  public:
    explicit MotionPlayer(std::shared_ptr<const SkeletonData> data) : _data(std::move(data)) {}
    MotionPlayer(const MotionPlayer&) = delete;

    /// Takes over from what plays on the track, and drops what waits there. Raises an `UnknownNameError`.
    void Play(std::string_view motion, int track = 0, bool isLooping = false);
    /// Begins `delay` seconds after the end of the one before, or before that end when it is below 0. If that one
    /// loops, the round that it is in becomes its last.
    void Queue(std::string_view motion, int track = 0, bool isLooping = false, float delay = 0);

    /// How long a motion takes to take over from the one before.
    void SetMixSeconds(float value) { _mixSeconds = value; }

    /// Every end of a motion, of each round when it loops. What was taken over from is silent.
    const Stream<MotionNews>& OnEnd() const { return _ends; }
    const Stream<MotionNews>& OnEvent() const { return _events; }

    /// Moves on. A motion that is new shows its first moment.
    void Advance(float seconds);
    void Apply(Pose& pose);
    /// Tells what was passed since the last time.
    void Tell();

  private:
    struct Playing {
        std::shared_ptr<const BoundMotion> bound;
        bool isLooping = false;
        double time = 0; ///< goes on beyond the end
        bool isNew = true;
        float mixed = 0; ///< seconds since it began to take over
    };
    struct Waiting {
        Playing playing;
        float delay;
    };
    struct Track {
        int number;
        std::vector<Playing> playing; ///< the last takes over from those before it
        std::vector<Waiting> waiting;
    };

    Playing Find(std::string_view motion, bool isLooping) const;
    Track& At(int number);
    void Advance(Track& track, float seconds);
    /// Keeps what it passed to be told, if it is what the track plays now.
    void Advance(Playing& playing, float seconds, const Track* told);
    float Share(const Playing& playing) const;
    void Apply(const Playing& playing, Pose& pose) const;

    std::shared_ptr<const SkeletonData> _data;
    float _mixSeconds = 0;
    std::vector<Track> _tracks; ///< by their numbers
    std::vector<MotionNews> _news;
    Subject<MotionNews> _ends, _events;
    Pose _below, _mixing; ///< only for the time of a call
};

} // namespace engine
