/*
 * Scrubs a paused clip to the scroll position, so the scenery moves with the blocks.
 */
#include "client/scenes/challenges/quest/map/QuestMapBackgroundObject.h"

COMPONENT(Zav::QuestMapBackgroundObject)

namespace Zav {

void QuestMapBackgroundObject::Awake() {
    _state = _backgroundAnimation->States().front();
    _state->SetSpeed(0);
    SetBlock(0);
}

void QuestMapBackgroundObject::SetBlock(float blockPosition) {
    if (!_state)
        return;
    // At 30 frames a second, block 1.5 means 0.05 s.
    _state->SetTime(blockPosition / float(std::max(_animationFrameRate, LowestFrameRate)));
    _backgroundAnimation->Play(_state);
}

} // namespace Zav
