#pragma once
#include "benchmarks/SampleGame.h"
#include "engine/core/FrameCost.h"

namespace Zav {

/// The longest and the average frame of a player's game, without the graphics card: the CPU time of the main thread.
class FrameTimes {
  public:
    /// Runs and paints a frame. Frames that load a screen run without being counted.
    void RunFrame(SampleGame& game, bool isCounted = true) {
        FrameCost::TakeLongest(); // without the work before this frame
        game.RunPaintedFrame();
        const double milliseconds = FrameCost::TakeLongest();
        if (!isCounted)
            return;
        _longest = std::max(_longest, milliseconds);
        _total += milliseconds;
        ++_count;
    }
    void Report(benchmark::State& state) const {
        state.counters["longest_ms"] = _longest;
        state.counters["mean_ms"] = _total / std::max(_count, 1);
    }

  private:
    double _longest = 0, _total = 0;
    int _count = 0;
};

} // namespace Zav
