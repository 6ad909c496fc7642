#include "benchmarks/Allocations.h"
#include "engine/app/Application.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/ui/Canvas.h"
#include "tests/client/live/LiveStage.h"
#include "tools/pack/ChartText.h"

#include <benchmark/benchmark.h>

using namespace Zav;

namespace {

/// The hardest chart of the sample songs, which plays itself.
class SampleLive : public benchmark::Fixture {
  public:
    void SetUp(benchmark::State&) override {
        application = std::make_unique<Application>(engine::Options{.headless = true});
        Tables::Begin();
        stage = std::make_unique<LiveStage>();
        const std::filesystem::path song = "content/songs/last-ferry-first-light";
        stage->Store(Packing::ReadChart(song / "charts/vantic.txt", Packing::SongTime(song / "score.txt")),
                     CueSource{.file = song / "song.ogg"});
        AssistOption::Current().IsFullAuto = true;
    }
    void TearDown(benchmark::State&) override {
        stage.reset();
        Tables::End();
        application.reset();
    }
    void Load() {
        const Task<> load = stage->LoadAsync();
        while (!load.IsDone())
            application->RunFrame();
    }

    std::unique_ptr<Application> application;
    std::unique_ptr<LiveStage> stage;
};

BENCHMARK_DEFINE_F(SampleLive, Frame)(benchmark::State& state) {
    Load();
    stage->notes->MainLoopAsync().Forget();
    constexpr float Dense = 40; // seconds: the middle of the song
    for (int frame = 0; frame < 3 || stage->sound->Time() < Dense; ++frame)
        application->RunFrame();
    const long before = allocations;
    for (auto _ : state) {
        application->RunFrame();
        Camera::RenderAll(); // as far as the graphics card is not asked
        Canvas::PaintAll();
        Renderer::Discard();
    }
    state.counters["allocations"] = double(allocations - before) / double(state.iterations());
}
BENCHMARK_REGISTER_F(SampleLive, Frame)->Name("Live: a frame")->Unit(benchmark::kMicrosecond)->Iterations(1800);

BENCHMARK_DEFINE_F(SampleLive, Load)(benchmark::State& state) {
    for (auto _ : state) {
        Load();
        state.PauseTiming();
        while (!Scenes::All().empty())
            Scenes::Unload(*Scenes::All().back());
        application->RunFrame();
        state.ResumeTiming();
    }
}
BENCHMARK_REGISTER_F(SampleLive, Load)->Name("Live: loaded")->Unit(benchmark::kMillisecond)->Iterations(3);

} // namespace
