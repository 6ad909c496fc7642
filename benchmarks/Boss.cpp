#include "benchmarks/Allocations.h"
#include "benchmarks/SampleGame.h"
#include "client/live/stage/characters/RaidBossCharacter.h"
#include "engine/scene/Template.h"
#include "shared/masters/RaidBossMaster.h"

using namespace Zav;

namespace {

/// The game's side of a frame with a boss on the stage. With an argument it is shot at ten times a second; that may add
/// 50 microseconds, and no allocations.
BENCHMARK_DEFINE_F(SampleGame, Boss)(benchmark::State& state) {
    auto& boss = AssetStore::BuiltIn()->Load<Template>("live/boss/Boss")->Instantiate<RaidBossCharacter>();
    Run(boss.ShowAsync(*Shared::RaidBossMaster::Get(41), {}, true));
    int frame = 0;
    const auto run = [&] {
        constexpr int FramesPerShot = 6;
        if (state.range(0) && frame++ % FramesPerShot == 0)
            boss.Attack();
        RunPaintedFrame();
    };
    for (int i = 0; i < 120; ++i) // clips find what they move when they first play
        run();
    const long before = allocations;
    for (auto _ : state)
        run();
    state.counters["allocations"] =
        benchmark::Counter(double(allocations - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK_REGISTER_F(SampleGame, Boss)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

} // namespace
