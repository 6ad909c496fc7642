#pragma once
#include "engine/core/Math.h"

namespace engine {

/// The window and its OpenGL context. Without a display it is invisible but works the same. There is at most one, and
/// it lives until the process exits because every texture belongs to it.
class Window {
  public:
    /// Begins to load the graphics driver on another thread; `Open` waits for it.
    static void LoadDriver();
    /// Does nothing when it is open. It gets the wanted size if the display has room for it, and otherwise that shape;
    /// without one, it takes most of the display.
    static void Open(bool visible, Vector2 wanted = {});
    static bool IsOpen();
    /// False when rendering in software. Only valid while the window is open.
    static bool HasGpu();

    /// True once when the player has closed it.
    static bool IsClosing();

    /// Fills the display, or returns to the former size.
    static void ToggleFullScreen();

    /// Shows the screen's image scaled to fit, and waits until the next frame is due.
    static void Present();

    /// Converts window coordinates (from the upper left corner) to screen pixels.
    static Vector2 ToScreen(Vector2 place);
};

} // namespace engine
