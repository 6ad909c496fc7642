/*
 * Swaps between a set of animation objects so that one shows at a time. Start adopts the one that
 * is already active, or else the first in the list; Update then checks on each frame whether it
 * still plays, and calls OnAnimationEnded to make the random switch once it has stopped.
 */
#include "client/ui/club/RamdomlyChosenAnimation.h"

#include "framework/extensions/CollectionExtensions.h"

COMPONENT(Zav::RamdomlyChosenAnimation)

namespace Zav {

Ptr<Animation> RamdomlyChosenAnimation::FindActive() const {
    const auto active = std::ranges::find_if(_randomlyChosenAnimations,
                                             [](const auto& animation) { return animation->gameObject().IsActive(); });
    return active == _randomlyChosenAnimations.end() ? nullptr : *active;
}

void RamdomlyChosenAnimation::Start() {
    if (_randomlyChosenAnimations.empty() || _activeAnimation)
        return;
    const auto active = FindActive();
    _activeAnimation = active ? active : _randomlyChosenAnimations.front();
}

void RamdomlyChosenAnimation::Update() {
    if (!_randomlyChosenAnimations.empty() && (!_activeAnimation || !_activeAnimation->IsPlaying()))
        OnAnimationEnded();
}

void RamdomlyChosenAnimation::OnAnimationEnded() {
    if (!_activeAnimation && !FindActive())
        return;
    _activeAnimation = Zarodor::Extensions::RandomOrDefault(_randomlyChosenAnimations);
    // The chosen one is switched off as well, so that picking it twice in a row activates it anew.
    for (const auto& animation : _randomlyChosenAnimations)
        animation->gameObject().SetActive(false);
    _activeAnimation->gameObject().SetActive(true);
}

} // namespace Zav
