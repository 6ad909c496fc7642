/*
 * Combines the groups above an object at each call of On, so only a change of interactability has
 * to be passed on to the controls.
 */
#include "engine/ui/CanvasGroup.h"

#include "engine/core/GameObject.h"
#include "engine/ui/controls/Selectable.h"

COMPONENT(engine::CanvasGroup)

namespace engine {

void CanvasGroup::SetInteractable(bool value) {
    if (std::exchange(_interactable, value) == value)
        return;
    for (auto& control : GetComponentsInChildren<Selectable>())
        control->Refresh();
}

CanvasGroup::Effect CanvasGroup::On(const GameObject& object) {
    Effect effect;
    for (const Transform* node = &object.transform(); node; node = node->Parent()) {
        auto group = node->gameObject().GetComponent<CanvasGroup>();
        if (!group || !group->IsEnabled())
            continue;
        effect.alpha *= group->_alpha;
        effect.isInteractable &= group->_interactable;
        effect.blocksHits &= group->_blocksHits;
        // The group itself still counts: two groups at 0.5 give 0.25, but 0.5 when the lower one
        // ignores its parents.
        if (group->_ignoresParents)
            break;
    }
    return effect;
}

} // namespace engine
