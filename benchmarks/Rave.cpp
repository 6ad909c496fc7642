#include "benchmarks/FrameTimes.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/events/rave/battle/RaveAllResultScorePresenter.h"
#include "client/scenes/events/rave/battle/RaveBattle.h"
#include "client/scenes/events/rave/deck/EventRaveDeckSelectPresenter.h"
#include "engine/core/Scene.h"
#include "tests/support/RaveSample.h"

namespace Zav {
namespace {

class RaveGame : public SampleGame {
  public:
    void SetUp(benchmark::State& state) override {
        week = "rave"; // only who begins in it has an audience, which opens the larger clubs
        SampleGame::SetUp(state);
        event = EventMaster::Get(7);
        Run(RaveDeckHelper::FetchAsync(event));
    }

    EventMaster::Row event;
};

/// From the tap until the lounge has faded in, with its calls. The budget is 100 ms besides the fade.
BENCHMARK_DEFINE_F(RaveGame, OpenRaveLounge)(benchmark::State& state) {
    Run(EventRaveDeckSelectPresenter::LoadAsync(event));
    for (auto _ : state)
        Run(EventRaveDeckSelectPresenter::LoadAsync(event));
}
BENCHMARK_REGISTER_F(RaveGame, OpenRaveLounge)->Unit(benchmark::kMillisecond);

Task<> BattleAsync() {
    constexpr int TwoSongs = 8;
    co_await ShowRaveBattleAsync(co_await PlayRaveBattleAsync(TwoSongs, 0, true));
}

/// Eight dancers and a full audience, from the cut-in to the last results. The longest frame has a budget of 4 ms,
/// besides those that load a screen.
BENCHMARK_DEFINE_F(RaveGame, RaveBattle)(benchmark::State& state) {
    Run(EventTopPresenter::LoadAsync(event));
    FrameTimes times;
    for (auto _ : state) {
        auto battle = BattleAsync();
        bool wasLoading = true;
        while (!battle.IsDone() && !Scenes::Find<RaveAllResultScorePresenter>()) {
            times.RunFrame(*this, !wasLoading);
            wasLoading = SceneManager::IsLoading();
        }
        Run(std::move(battle));
    }
    times.Report(state);
}
BENCHMARK_REGISTER_F(RaveGame, RaveBattle)->Unit(benchmark::kMillisecond)->Iterations(1);

} // namespace
} // namespace Zav
