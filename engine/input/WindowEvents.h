#pragma once

namespace engine {

/// Dispatches window events: touches and mouse to `Touches`, keys to `KeyFingers`, `BackKey` and `Keyboard`, and the
/// rest to `ApplicationEvents`.
class WindowEvents {
  public:
    /// Does nothing without a window.
    static void Read();
};

} // namespace engine
