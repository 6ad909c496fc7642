#pragma once
#include "engine/core/Stream.h"

#include <string>

namespace engine {

/// What happens to the program as a whole. Subscriptions end with the program, so that tests do not hear one another.
class ApplicationEvents {
  public:
    /// True when the program goes to the background, false when it returns.
    static const Stream<bool>& Paused();
    static bool IsPaused();

    /// True when the player turns to the program, false when to another.
    static const Stream<bool>& Focused();
    static bool HasFocus();

    /// The program ends; everything is still there.
    static const Stream<>& Quitting();

    /// A link to the game that the player followed. One that came before anybody listened is told to the first who
    /// does.
    static const Stream<std::string>& LinkOpened();

    // Told by the window, by other programs and by tests.

    static void SetPaused(bool isPaused);
    static void SetFocus(bool hasFocus);
    static void OpenLink(std::string link);

    /// Only the application calls these.
    static void BeginFrame();
    static void Quit();
};

} // namespace engine
