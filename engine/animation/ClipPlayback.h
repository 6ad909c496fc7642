#pragma once
#include "engine/animation/BoundClip.h"

namespace engine {

/// A clip playing on an object: its position and its cross-fade from the previous values.
class ClipPlayback {
  public:
    ClipPlayback() = default;
    explicit ClipPlayback(std::shared_ptr<Clip> clip) : _bound(std::move(clip)) {}

    const std::shared_ptr<Clip>& GetClip() const { return _bound.GetClip(); }
    Playhead& Head() { return _playhead; }
    const Playhead& Head() const { return _playhead; }
    float Length() const { return GetClip()->Length(); }

    /// Finds the animated properties ahead of `Begin`.
    void Prepare(GameObject& root) { _bound.Prepare(root); }

    /// Starts at the playhead's position, blending from the current values.
    void Begin(GameObject& root, float fadeSeconds = 0);

    /// Advances one frame, applies it and sends the events passed. Returns false at the end of the clip.
    bool Step(GameObject& root);

    /// Applies the current time immediately.
    void Apply(GameObject& root);

  private:
    BoundClip _bound;
    Playhead _playhead;
    float _fadeTime = 0, _fadeLength = 0;
};

} // namespace engine
