#pragma once

namespace engine {

/// All player input, whether from a window, a script or a test.
class Input {
  public:
    /// Collects the input since the previous frame. Only the frame loop calls these.
    static void BeginFrame();
    static void Shutdown();
};

} // namespace engine
