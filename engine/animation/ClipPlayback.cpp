/*
 * Moves a clip's playhead once per frame, writes the values at the new time to the bound object
 * and then sends the events passed on the way.
 */
#include "engine/animation/ClipPlayback.h"

#include "engine/core/GameObject.h"
#include "engine/core/Time.h"

namespace engine {

void ClipPlayback::Begin(GameObject& root, float fadeSeconds) {
    _playhead.Begin(Length());
    _bound.Bind(root);
    _fadeTime = 0;
    _fadeLength = fadeSeconds;
    if (_fadeLength > 0)
        _bound.RememberPresent();
}

bool ClipPlayback::Step(GameObject& root) {
    // Taken before the fade time grows, so a fade starts at share 0; without a fade, 0 < 0 fails
    // and the share is 1.
    float share = _fadeTime < _fadeLength ? _fadeTime / _fadeLength : 1;
    _fadeTime += Time::Delta();
    Passage passage = _playhead.Advance(Time::Delta(), Length(), GetClip()->IsLooping());
    auto hasJumped = [this, before = _playhead.Jumps()] { return _playhead.Jumps() != before; };
    _bound.Apply(_playhead.Time(), share);
    _bound.SendEvents(passage, root, hasJumped);
    return !_playhead.HasEnded() || hasJumped();
}

void ClipPlayback::Apply(GameObject& root) {
    _bound.Bind(root);
    _bound.Apply(_playhead.Time());
}

} // namespace engine
