#pragma once
#include "engine/core/Disposable.h"

#include <functional>

namespace engine {

/// The back key of the device; Escape at a desk. Of everyone who listens, the newest one hears a press.
class BackKey {
  public:
    /// `handle` answers whether it dealt with the press. Once `isStale` answers true, the one before is the newest.
    static Disposable Listen(std::function<bool()> handle, std::function<bool()> isStale = nullptr);

    static void Press();

    /// As long as it answers true, presses do nothing at all.
    static void IgnoreWhile(std::function<bool()> condition);
    /// Hears the presses that nobody dealt with.
    static void SetRefused(std::function<void()> refused);

    /// Only `Input` calls it.
    static void Shutdown();
};

} // namespace engine
