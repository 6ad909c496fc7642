#pragma once
#include "engine/animation/BoundClip.h"

namespace engine {

/// A clip that plays on an object: where it stands, and how it takes over from what was there.
class ClipPlayback {
  public:
    ClipPlayback() = default;
    explicit ClipPlayback(std::shared_ptr<Clip> clip) : _bound(std::move(clip)) {}

    const std::shared_ptr<Clip>& GetClip() const { return _bound.GetClip(); }
    Playhead& Head() { return _playhead; }
    const Playhead& Head() const { return _playhead; }
    float Length() const { return GetClip()->Length(); }

    /// Begins where the playhead stands, on a smooth way from what is there now.
    void Begin(GameObject& root, float fadeSeconds = 0);

    /// One frame: moves on, shows it, and calls the events that were passed. False when the clip has come to its end.
    bool Step(GameObject& root);

    /// Shows the present time at once.
    void Apply(GameObject& root);

  private:
    BoundClip _bound;
    Playhead _playhead;
    float _fadeTime = 0, _fadeLength = 0;
};

} // namespace engine
