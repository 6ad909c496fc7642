/*
 * Runs one drag at a time over a set of items. The pointer handlers of all items share one Setup,
 * whose dragged index decides whose events count; at the end DropAsync finds the target and awaits
 * the drop.
 */
#include "client/ui/lists/DragAndDropHelper.h"

#include "engine/ui/pointer/DragTrigger.h"

namespace Zav {

void DragAndDropHelper::Listen(std::shared_ptr<Setup> setup) {
    for (size_t i = 0; i < setup->items.size(); ++i) {
        const auto follow = [setup, i](const PointerEvent& event) {
            if (setup->dragged == i)
                setup->dragObject->transform().SetPosition(event.position);
        };
        const auto& trigger = setup->items[i]->gameObject().AddComponent<DragTrigger>();
        trigger.Begins().Subscribe([setup, i, follow](const PointerEvent& event) {
            // The drag object stays active until the drop has completed, so no new drag starts
            // before that.
            if (setup->dragObject->IsActive() || !setup->begin(i))
                return;
            setup->dragged = i;
            setup->dragObject->SetActive(true);
            follow(event);
        });
        trigger.Moves().Subscribe(follow);
        trigger.Ends().Subscribe([setup, i] {
            if (setup->dragged == i)
                DropAsync(setup, i).Forget();
        });
    }
}

Task<> DragAndDropHelper::DropAsync(std::shared_ptr<Setup> setup, size_t dragged) {
    setup->dragged.reset();
    // Hides the object on every way out, even if the drop throws.
    const Disposing hide{Disposable([dragObject = setup->dragObject] {
        if (dragObject)
            dragObject->SetActive(false);
    })};
    const Vector2 position = setup->dragObject->transform().Position().XY();
    size_t target = dragged;
    // Starting at the limit rules out items at 100 or more; of two at 60 and 40, the second wins.
    float nearest = Distance;
    for (size_t i = 0; i < setup->items.size(); ++i)
        if (const float distance = (setup->items[i]->Position().XY() - position).Length(); distance < nearest)
            target = i, nearest = distance;
    co_await setup->drop(dragged, target);
}

} // namespace Zav
