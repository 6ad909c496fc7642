#pragma once
#include "engine/core/Stream.h"

#include <string>

namespace engine {

/// Application lifecycle events. Subscriptions end with the application, so tests do not affect one another.
class ApplicationEvents {
  public:
    /// True when the program goes to the background, false when it returns.
    static const Stream<bool>& Paused();
    static bool IsPaused();

    /// True when the window gains focus, false when it loses it.
    static const Stream<bool>& Focused();
    static bool HasFocus();
    /// Whether the player is busy with something else.
    static bool IsInBackground() { return IsPaused() || !HasFocus(); }

    /// Fires before shutdown, while everything still exists.
    static const Stream<>& Quitting();

    /// A deep link that the player opened. A link that arrives before any subscriber is delivered to the first one.
    static const Stream<std::string>& LinkOpened();

    // Called by the window, other instances and tests.

    static void SetPaused(bool isPaused);
    static void SetFocus(bool hasFocus);
    static void OpenLink(std::string link);

    /// Only the application calls these.
    static void BeginFrame();
    static void Quit();
};

} // namespace engine
