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
    Ptr<GameObject> from = root;
    float share = _fadeTime < _fadeLength ? _fadeTime / _fadeLength : 1;
    _fadeTime += Time::Delta();
    Passage passage = _playhead.Advance(Time::Delta(), Length(), GetClip()->IsLooping());
    const uint32_t jumps = _playhead.Jumps();
    _bound.Apply(_playhead.Time(), share);
    if (from && jumps == _playhead.Jumps())
        _bound.SendEvents(passage, root, _playhead);
    return !_playhead.HasEnded() || jumps != _playhead.Jumps();
}

void ClipPlayback::Apply(GameObject& root) {
    _bound.Bind(root);
    _bound.Apply(_playhead.Time());
}

} // namespace engine
