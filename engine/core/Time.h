#pragma once
#include <cstdint>

namespace engine {

/// The frame loop's clocks, in seconds since start. For server time see `DateTimeHelper`.
class Time {
  public:
    /// Game time, which is paused while `Scale` is 0.
    static double Now() { return now; }
    /// Length of this frame in game time.
    static float Delta() { return float(realDelta * scale); }

    /// Unscaled time. On the test clock it also advances by exactly one frame length per frame.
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
