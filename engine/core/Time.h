#pragma once
#include <cstdint>

namespace engine {

/// The clocks of the frame loop, in seconds since the start. Server time is another clock and lives elsewhere.
class Time {
  public:
    /// Game time: stands still while `Scale` is 0.
    static double Now() { return now; }
    /// Length of this frame in game time.
    static float Delta() { return float(realDelta * scale); }

    /// Real time, which nothing slows. On the test clock it advances by exactly one frame per frame as well.
    static double RealNow() { return realNow; }
    static float RealDelta() { return float(realDelta); }

    static float Scale() { return scale; }
    static void SetScale(float value) { scale = value; }

    static uint64_t Frame() { return frame; }

    /// Begins a frame `seconds` after the one before. Only the frame loop calls it.
    static void Advance(double seconds) {
        realDelta = seconds;
        realNow += seconds;
        now += seconds * scale;
        ++frame;
    }

  private:
    static inline double now = 0;
    static inline double realNow = 0;
    static inline double realDelta = 0;
    static inline float scale = 1;
    static inline uint64_t frame = 0;
};

} // namespace engine
