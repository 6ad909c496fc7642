/*
 * Switches each group of objects by a slot's distance from the current one.
 */
#include "client/ui/lists/DiffObjectContainer.h"

COMPONENT(Zav::DiffObjectContainer)

namespace Zav {

void DiffObjectContainer::Render(int diff) {
    const auto show = [](const std::vector<Ptr<GameObject>>& objects, bool isShown) {
        for (const auto& object : objects)
            object->SetActive(isShown);
    };
    // A diff of 1 shows the not-current, next, next-or-after and current-or-later lists.
    show(_beforeObjects, diff < 0);
    show(_currentObjects, diff == 0);
    show(_notCurrentObjects, diff != 0);
    show(_nextObjects, diff == 1);
    show(_afterObjects, diff > 1);
    show(_nextOrAfterObjects, diff > 0);
    show(_currentOrLaterObjects, diff >= 0);
}

} // namespace Zav
