#pragma once
#include "engine/core/Disposable.h"

#include <functional>

namespace engine {

/// The device's back key; Escape on a desktop. Only the newest listener receives a press.
class BackKey {
  public:
    /// `handle` returns whether it handled the press. Once `isStale` returns true, the previous listener takes over.
    static Disposable Listen(std::function<bool()> handle, std::function<bool()> isStale = nullptr);

    static void Press();

    /// Presses are ignored while the condition holds.
    static void IgnoreWhile(std::function<bool()> condition);
    /// Ignores presses until the next frame has updated the game, for what begins only then.
    static void IgnoreUntilNextUpdate();
    /// Called for presses that no listener handled.
    static void SetRefused(std::function<void()> refused);

    /// Only `Input` calls it.
    static void Shutdown();
};

} // namespace engine
