#pragma once
#include "engine/core/Stream.h"
#include "engine/model/puppet/Puppet.h"
#include "engine/model/puppet/PuppetMotion.h"

namespace engine {

enum class MotionPriority { None, Idle, Normal, Force };

/// Plays one motion at a time on a puppet. The motions that it replaces keep running while the new one fades in.
class PuppetMotionPlayer final : public PuppetDriver {
  public:
    /// Returns false, and changes nothing, when a motion of the same or a higher priority plays. `Force` always plays.
    bool Play(std::shared_ptr<const PuppetMotion> motion, MotionPriority priority = MotionPriority::Normal,
              float speed = 1);
    /// Holds the current pose, without notifying `OnEnded`.
    void Stop();
    /// Drops the motions that are fading out, so that the current one shows alone.
    void FinishFades();

    /// Null when nothing plays.
    std::shared_ptr<const PuppetMotion> Current() const { return _playing.empty() ? nullptr : _playing.back().motion; }
    /// Notifies when a motion has played to its end. Looping and replaced motions never do.
    const Stream<>& OnEnded() const { return _ended; }

    Stage GetStage() const override { return Stage::Motion; }
    void Drive(PuppetPose& pose, float seconds) override;

  private:
    struct Playing {
        std::shared_ptr<const PuppetMotion> motion;
        float speed = 1;
        double time = 0;
        float fade = 0; ///< from 0 to 1
    };

    std::vector<Playing> _playing; ///< the current one is last
    MotionPriority _priority = MotionPriority::None;
    std::optional<PuppetPose> _start; ///< the pose from which the first of `_playing` fades in
    PuppetPose _sample;
    Subject<> _ended;
};

} // namespace engine
