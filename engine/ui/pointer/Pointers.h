#pragma once
#include "engine/ui/pointer/PointerEvent.h"

namespace engine {

/// Dispatches touches to the objects under them. `PointerEvent.h` has the handlers.
class Pointers {
  public:
    /// Only the frame loop calls these.
    static void Update();
    static void Shutdown();

    /// False for a moment after something has opened under the finger that tapped last.
    static bool MayTap(Vector2 place);

    /// The object that was pressed last, if it can be selected. Empty when something else was pressed since.
    static Ptr<GameObject> Selected();
    /// Null selects nothing.
    static void Select(GameObject* object);
};

} // namespace engine
