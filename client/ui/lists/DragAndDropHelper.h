#pragma once
#include "client/Namespace.h"
#include "engine/core/GameObject.h"

namespace Zav {

/// Lets the player drag an item of a fixed set onto another one.
class DragAndDropHelper {
  public:
    /// The nearest item is the drop target only if it is closer than this many screen pixels.
    static constexpr float Distance = 100;

    /// Call once per set. `dragObject` follows the finger; it is active from an accepted `onBeginDrag` until
    /// `onEndDrag` has completed. If the drop hits no item, the dragged item itself is the target.
    template <class T>
    static void Configure(const std::vector<Ptr<T>>& items, Ptr<GameObject> dragObject,
                          std::type_identity_t<std::function<bool(Ptr<T> item)>> onBeginDrag,
                          std::type_identity_t<std::function<Task<>(Ptr<T> dragged, Ptr<T> target)>> onEndDrag) {
        Setup setup{{},
                    dragObject,
                    [=](size_t item) { return onBeginDrag(items[item]); },
                    [=](size_t dragged, size_t target) { return onEndDrag(items[dragged], items[target]); }};
        for (const Ptr<T>& item : items)
            setup.items.emplace_back(item->transform());
        Listen(std::make_shared<Setup>(std::move(setup)));
    }

  private:
    struct Setup {
        std::vector<Ptr<Transform>> items;
        Ptr<GameObject> dragObject;
        std::function<bool(size_t)> begin;
        std::function<Task<>(size_t, size_t)> drop;
        std::optional<size_t> dragged = {}; ///< the item under the finger; further fingers are ignored
    };

    static void Listen(std::shared_ptr<Setup> setup);
    static Task<> DropAsync(std::shared_ptr<Setup> setup, size_t dragged);
};

} // namespace Zav
