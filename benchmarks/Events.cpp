#include "benchmarks/SampleGame.h"
#include "client/api/DateTimeHelper.h"
#include "client/scenes/events/EventTopPresenter.h"

namespace Zav {
namespace {

/// From the tap until the event's top has faded in, with its panel. The shared modules and pictures are loaded. The
/// budget is 100 ms on the game's side, besides the fades.
BENCHMARK_DEFINE_F(SampleGame, OpenEventTop)(benchmark::State& state) {
    const auto event = EventMaster::GetCurrentOrDefault(DateTimeHelper::Now());
    const auto run = [&] {
        for (auto loading = EventTopPresenter::LoadAsync(event); !loading.IsDone();)
            application->RunFrame();
    };
    run();
    for (auto _ : state)
        run();
}
BENCHMARK_REGISTER_F(SampleGame, OpenEventTop)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace Zav
