#include "benchmarks/SampleGame.h"
#include "client/api/ApiClient.h"
#include "client/data/player/Player.h"
#include "client/scenes/sugoroku/SugorokuSaveData.h"
#include "client/scenes/sugoroku/board/SugorokuMapView.h"
#include "client/scenes/sugoroku/board/SugorokuMapViewPresenter.h"
#include "engine/core/Scene.h"
#include "shared/events/SugorokuMapGraph.h"
#include "shared/services/ISugorokuService.h"
#include "tests/support/SugorokuDeck.h"

namespace Zav {
namespace {

/// A board of 100 blocks in ten rows, with a branch at the beginning of each.
class LargeBoard : public SampleGame {
  public:
    static constexpr int Map = 101, Width = 10;

    void SetUp(benchmark::State& state) override {
        SampleGame::SetUp(state);
        OrderedMap<std::tuple<int, int>, SugorokuMapLayoutMaster> blocks;
        for (int i = 0; i < Width * Width; ++i) {
            SugorokuMapLayoutMaster block;
            block.Id = Map;
            block.GridId = i + 1;
            block.CoordinateX = i % Width + 1;
            block.CoordinateY = i / Width + 1;
            block.BlockId = i == 0 ? 1 : 5; // the start, then training
            block.RootGridId = {(i + 1) % (Width * Width) + 1};
            if (i % Width == 0 && i + Width < Width * Width)
                block.RootGridId.push_back(i + 1 + Width);
            blocks[{block.Id, block.GridId}] = block;
        }
        WriteTable(blocks);
        SugorokuMapLayoutMaster::ClearCache();

        const auto service = ApiClient::Create<ISugorokuService>();
        Run(service.ModifyMemberDeckAsync(Map, MakeSugorokuDeck(*Player::Data())));
    }

    void Open() {
        Run(SceneManager::LoadSceneAsync<SugorokuMapViewPresenter>(
            [](SugorokuMapViewPresenter& screen) { return screen.InitializeAsync(Map, false); }));
    }
};

/// From the tap until the board has faded in. The budget is 100 ms on the game's side, besides the fades.
BENCHMARK_DEFINE_F(LargeBoard, Open)(benchmark::State& state) {
    Open();
    for (auto _ : state)
        Open();
}
BENCHMARK_REGISTER_F(LargeBoard, Open)->Unit(benchmark::kMillisecond);

/// The pin walks at the smallest zoom. The budget of a frame is 2 ms.
BENCHMARK_DEFINE_F(LargeBoard, Walk)(benchmark::State& state) {
    SugorokuSaveData settings;
    settings.CurrentMapShrinkLevel = 2;
    settings.Save();
    Open();
    const auto view = Scenes::Find<SugorokuMapView>();
    Task<> step = Done();
    int gridId = 1;
    for (auto _ : state) {
        if (step.IsDone())
            step = view->MoveBlockAnimationAsync(gridId = gridId % (Width * Width) + 1);
        application->RunFrame();
    }
    Run(std::move(step));
}
BENCHMARK_REGISTER_F(LargeBoard, Walk)->Unit(benchmark::kMillisecond);

/// The ways that a card with 12 steps can take. The budget is 0.2 ms.
BENCHMARK_DEFINE_F(LargeBoard, Routes)(benchmark::State& state) {
    const SugorokuMapGraph graph(Map);
    for (auto _ : state)
        benchmark::DoNotOptimize(GetSugorokuRoutes(graph, 1, false, 12));
}
BENCHMARK_REGISTER_F(LargeBoard, Routes)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace Zav
