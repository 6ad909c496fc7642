/*
 * Steps through an animation's clips by a stored index, which moves past each clip as it starts.
 */
#include "client/app/extensions/AnimationExtensions.h"

#include "engine/animation/AnimationEvent.h"

COMPONENT(Zav::AnimationEventReceiver)
COMPONENT(Zav::AnimationSequencer)
ANIMATION_EVENT(Zav::AnimationEventReceiver, Trigger)

namespace Zav {

bool AnimationSequencer::Play(std::optional<int> index) {
    // An index out of range is stored too, so a following call without an index also finds no
    // clip.
    _index = index.value_or(_index);
    auto& states = _animation->States();
    if (_index < 0 || _index >= int(states.size()))
        return false;
    _animation->Play(states[size_t(_index++)]);
    return true;
}

Task<> AnimationSequencer::PlayAsync(std::optional<int> index, CancellationToken token) {
    return Play(index) ? _animation->WaitUntilStopped(std::move(token)) : Done();
}

} // namespace Zav
