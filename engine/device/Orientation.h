#pragma once

namespace engine {

enum class ScreenOrientation {
    Portrait = 1,
    PortraitUpsideDown,
    LandscapeLeft,
    LandscapeRight,
    Automatic, ///< as the player holds the device, among those that are allowed
};

/// The screen's orientation. On a desktop computer it changes only when the game requests it.
class Orientation {
  public:
    /// Never returns `Automatic`.
    static ScreenOrientation Current();
    static void Set(ScreenOrientation orientation);
    /// Both landscape orientations are allowed by default.
    static void AllowAutomatic(ScreenOrientation orientation, bool isAllowed);
};

} // namespace engine
