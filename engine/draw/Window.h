#pragma once
#include "engine/core/Math.h"

namespace engine {

/// The window and the graphics card behind it. Without a display nobody sees it, and everything else is the same.
/// There is at most one; it stays until the process ends, because every texture lives in it.
class Window {
  public:
    /// Does nothing when it is open.
    static void Open(bool visible);
    static bool IsOpen();
    /// Without one the processor draws. Only known when it is open.
    static bool HasGraphicsCard();

    /// True once when the player has closed it.
    static bool IsClosing();

    /// Shows the screen's picture as large as it fits, and waits until the next frame is due.
    static void Present();

    /// From a place in the window, counted from its upper left corner, to the screen's pixels.
    static Vector2 ToScreen(Vector2 place);
};

} // namespace engine
