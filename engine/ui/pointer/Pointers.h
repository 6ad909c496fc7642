#pragma once
#include "engine/ui/pointer/PointerEvent.h"

namespace engine {

/// Dispatches touches to the objects under them. `PointerEvent.h` has the handlers.
class Pointers {
  public:
    /// Only the frame loop calls these.
    static void Update();
    static void Shutdown();

    /// The object that was pressed last, if it can be selected. Empty when something else was pressed since.
    static Ptr<GameObject> Selected();
    /// Null selects nothing.
    static void Select(GameObject* object);
};

} // namespace engine
