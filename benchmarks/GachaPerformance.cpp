#include "benchmarks/FrameTimes.h"
#include "client/scenes/gacha/draw/GachaDrawData.h"
#include "client/scenes/gacha/performance/GachaAnimationPresenter.h"
#include "client/scenes/gacha/results/GachaResultPresenter.h"
#include "engine/core/Random.h"
#include "engine/draw/Screen.h"
#include "engine/input/Touches.h"

using namespace Zav;

namespace {

/// The game's side of the performance of ten cards, with every intro in it. Its longest frame has a budget of 4 ms.
BENCHMARK_DEFINE_F(SampleGame, TenCardPerformance)(benchmark::State& state) {
    FrameTimes times;
    for (auto _ : state) {
        GachaResponse response;
        for (int id : {40001, 70001, 60001, 30001, 10002, 10004, 80001, 20002, 20001, 30002})
            response.DrawCards.push_back({id, GachaCardStatus::NewCard});
        const auto draw =
            std::make_shared<GachaDrawData>(std::move(response), GachaDrawMaster::FirstOrDefault(), false, 1);
        Run(SceneManager::LoadSceneAsync<GachaAnimationPresenter>([draw](GachaAnimationPresenter& screen) {
            Random::Shared() = Random(4);
            return screen.InitializeAsync(draw);
        }));
        // Simulates a player who taps now and then.
        for (int frame = 0; !SceneManager::GetModule<GachaResultPresenter>() && !SceneManager::IsLoading(); ++frame) {
            if (frame % 200 == 150)
                Touches::Press(1, Screen::Size() / 2);
            if (frame % 200 == 152)
                Touches::Release(1);
            times.RunFrame(*this);
        }
        while (SceneManager::IsLoading())
            application->RunFrame();
    }
    times.Report(state);
}
} // namespace

BENCHMARK_REGISTER_F(SampleGame, TenCardPerformance)->Unit(benchmark::kMillisecond)->Iterations(1);
