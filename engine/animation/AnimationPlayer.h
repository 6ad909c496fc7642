#pragma once
#include "engine/core/Component.h"

namespace engine {

/// Base of the components that animate others: `Animation`, `Animator` and `TimelineDirector`.
class AnimationPlayer : public Component {
  public:
    /// Advances all players in the order they started. Only the frame loop calls it.
    static void UpdateAll();
    static void Shutdown();

  protected:
    /// Requests a `Step` every frame from now on, while the component is active.
    void RequestSteps();
    /// Advances one frame. Returns false when no more steps are needed.
    virtual bool Step() = 0;

  private:
    bool _isListed = false;
};

} // namespace engine
