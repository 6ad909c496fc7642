#pragma once

namespace engine {

/// Measures how long the main thread works on a frame, for the tools that look for long ones.
///
/// A headless frame does more than a player's: it waits for all pending work, whose results a player gets over several
/// frames, and it does the work of threads that only a player's game has.
class FrameCost {
  public:
    /// The milliseconds of the longest frame since the last call, up to now. The first call begins to measure.
    static double TakeLongest();

    /// What follows would belong to a player's next frame.
    static void Split();

    /// Work that does not count: that of a test, or of another thread.
    class Aside {
      public:
        Aside();
        Aside(const Aside&) = delete;
        Aside& operator=(const Aside&) = delete;
        ~Aside();
    };
};

} // namespace engine
