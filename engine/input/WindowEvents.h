#pragma once

namespace engine {

/// What the window hears, passed on to those it concerns: fingers and mouse to `Touches`, keys to `KeyFingers`,
/// `BackKey` and `Keyboard`, the rest to the application's events.
class WindowEvents {
  public:
    /// Without a window there is nothing to read.
    static void Read();
};

} // namespace engine
