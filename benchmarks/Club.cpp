#include "benchmarks/SampleGame.h"
#include "client/data/player/Player.h"
#include "client/scenes/club/ClubPresenter.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "engine/core/Scene.h"

using namespace Zav;

namespace {

class FurnishedClub : public SampleGame {
  public:
    void SetUp(benchmark::State& state) override {
        SampleGame::SetUp(state);
        Run(ClubPresenter::LoadAsync());
        for (int i = 0; i < 60; ++i) // the opening ends
            application->RunFrame();
    }
};

/// The game's side of a frame of the player's own club with an item on every spot. The budget is 0.5 ms.
BENCHMARK_DEFINE_F(FurnishedClub, Frame)(benchmark::State& state) {
    for (auto _ : state) {
        RunPaintedFrame();
    }
    state.counters["items"] = double(Scenes::Find<ClubBackgroundModule>()->Objects().size());
}
BENCHMARK_REGISTER_F(FurnishedClub, Frame)->Unit(benchmark::kMillisecond);

/// Changes between layouts that have nothing in common, with their pictures at hand. `frames` counts those in which the
/// room is seen changing: one, when everything changes at once.
BENCHMARK_DEFINE_F(FurnishedClub, ChangeLayout)(benchmark::State& state) {
    const Ptr<ClubBackgroundModule> room = Scenes::Find<ClubBackgroundModule>();
    int changes = 0, layout = 0;
    for (auto _ : state) {
        layout = layout % 3 + 1;
        auto before = room->Objects();
        const auto countChange = [&] {
            auto now = room->Objects();
            changes += now != before;
            before = std::move(now);
        };
        auto loading = room->SetAsync({}, std::make_shared<Shared::Club>(Player::Data()->GetClub(layout)));
        for (countChange(); !loading.IsDone(); countChange())
            application->RunFrame();
    }
    state.counters["frames"] = benchmark::Counter(changes, benchmark::Counter::kAvgIterations);
}
BENCHMARK_REGISTER_F(FurnishedClub, ChangeLayout)->Unit(benchmark::kMillisecond);

} // namespace
