#pragma once
#include "client/Namespace.h"
#include "engine/app/Application.h"
#include "engine/core/Background.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/ui/Canvas.h"

#include <benchmark/benchmark.h>
#include <chrono>

namespace Zav {

/// The longest and the average frame on the game's side, which leaves out the graphics card.
class FrameTimes {
  public:
    /// Runs and paints a frame. Frames that load a screen run without being counted.
    void RunFrame(Application& application, bool isCounted = true) {
        using Clock = std::chrono::steady_clock;
        Background::RunAllDelivered(60); // the work of other threads does not count
        const auto start = Clock::now();
        application.RunFrame();
        Camera::RenderAll();
        Canvas::PaintAll();
        const double milliseconds = std::chrono::duration<double, std::milli>(Clock::now() - start).count();
        Renderer::Discard();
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
