#pragma once
#include "engine/ui/pointer/PointerEvent.h"

namespace engine {

/// Leads the fingers to the objects under them. See `PointerEvent.h` for those who want to hear of it.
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
