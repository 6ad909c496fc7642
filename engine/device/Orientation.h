#pragma once

namespace engine {

enum class ScreenOrientation {
    Portrait = 1,
    PortraitUpsideDown,
    LandscapeLeft,
    LandscapeRight,
    Automatic, ///< as the player holds the device, among those that are allowed
};

/// How the screen stands. On a desktop computer its picture turns when the game asks for it, and never by itself.
class Orientation {
  public:
    /// Never `Automatic`.
    static ScreenOrientation Current();
    static void Set(ScreenOrientation orientation);
    /// Both landscape orientations are allowed at first.
    static void AllowAutomatic(ScreenOrientation orientation, bool isAllowed);
};

} // namespace engine
