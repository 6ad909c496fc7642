#pragma once
#include "engine/core/Component.h"

namespace engine {

/// Base of the components that move others over time: `Animation`, `Animator` and `TimelineDirector`.
class AnimationPlayer : public Component {
  public:
    /// Moves on everything that plays, in the order in which it began. Only the frame loop calls it.
    static void UpdateAll();
    static void Shutdown();

  protected:
    /// Asks for steps from this frame on, as long as it is active.
    void RequestSteps();
    /// One frame. False when it needs no more of them.
    virtual bool Step() = 0;

  private:
    bool _isListed = false;
};

} // namespace engine
