#include "benchmarks/SampleGame.h"
#include "client/scenes/events/rave/deck/EventRaveDeckSelectPresenter.h"
#include "client/ui/events/rave/RaveDeckHelper.h"

namespace Zav {
namespace {

/// From the tap until the lounge has faded in, with its calls. The budget is 100 ms besides the fade.
BENCHMARK_DEFINE_F(SampleGame, OpenRaveLounge)(benchmark::State& state) {
    server->GoToEvent("rave");
    const auto event = EventMaster::Get(7);
    const auto run = [&](auto start) {
        for (auto task = start(); !task.IsDone();)
            application->RunFrame();
    };
    run([&] { return RaveDeckHelper::FetchAsync(event); }); // also sets the game's clock
    const auto open = [&] { return EventRaveDeckSelectPresenter::LoadAsync(event); };
    run(open);
    for (auto _ : state)
        run(open);
}
BENCHMARK_REGISTER_F(SampleGame, OpenRaveLounge)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace Zav
