#pragma once

namespace engine {

/// Everything that the player does, whether it comes from a window, a script or a test.
class Input {
  public:
    /// Takes in what happened since the frame before. Only the frame loop calls these.
    static void BeginFrame();
    static void Shutdown();
};

} // namespace engine
