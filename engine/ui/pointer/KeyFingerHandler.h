#pragma once
#include "engine/ui/pointer/PointerEvent.h"

namespace engine {

/// A control that can also be played with the keys of `KeyFingers`. All others ignore them.
class KeyFingerHandler {
  public:
    virtual ~KeyFingerHandler() = default;
    virtual void OnKeyDown(const PointerEvent&) = 0;
    /// Always follows `OnKeyDown`.
    virtual void OnKeyUp(const PointerEvent&) {}
};

} // namespace engine
