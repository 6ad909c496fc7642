#include "benchmarks/SampleGame.h"
#include "client/api/ApiClient.h"
#include "client/data/player/Player.h"
#include "client/scenes/events/growth/deck/EventGrowthActionCardDeckEditPresenter.h"
#include "client/scenes/events/growth/map/EventGrowthMapPresenter.h"
#include "client/scenes/events/growth/map/EventGrowthMapView.h"
#include "engine/core/Scene.h"
#include "shared/masters/CardMaster.h"
#include "shared/services/IEventGrowthService.h"

namespace Zav {
namespace {

/// The recommended action cards of a player with 2,000 cards. The budget is 20 ms.
BENCHMARK_DEFINE_F(SampleGame, RecommendGrowthDeck)(benchmark::State& state) {
    constexpr int Count = 2'000, Characters = 8, FirstId = 1'000'000;
    const auto sample = CardMaster::First();
    OrderedMap<int, CardMaster> rows;
    for (const auto& row : CardMaster::GetList())
        rows[row->Id] = *row;
    for (int i = 0; i < Count; ++i) {
        CardMaster row = *sample;
        row.Id = FirstId + i;
        row.CharacterId = i % Characters + 1;
        rows[row.Id] = row;
    }
    WriteTable(rows);
    CardMaster::ClearCache();
    for (int i = 0; i < Count; ++i)
        Player::Edit().Cards()[FirstId + i] = Card::CreatePerfectCard(FirstId + i);
    const std::vector<GrowthMember> members(4);
    const auto bonus = GrowthSpecificBonusMaster::First();
    for (auto _ : state)
        benchmark::DoNotOptimize(EventGrowthActionCardDeckEditPresenter::GetRecommendActionCards(members, bonus.get()));
}
BENCHMARK_REGISTER_F(SampleGame, RecommendGrowthDeck)->Unit(benchmark::kMillisecond);

/// The map of a run that has just begun.
class GrowthMap : public SampleGame {
  public:
    static constexpr int Event = 6;

    void SetUp(benchmark::State& state) override {
        week = "growth";
        SampleGame::SetUp(state);
        Run(ApiClient::Create<IEventGrowthService>().StartAsync(Event));
    }
    void Open() { Run(EventGrowthMapPresenter::LoadAsync(EventMaster::Get(Event))); }
};

/// From the tap until the map has faded in. The budget is 100 ms on the game's side, besides the fades.
BENCHMARK_DEFINE_F(GrowthMap, Open)(benchmark::State& state) {
    Open();
    for (auto _ : state)
        Open();
}
BENCHMARK_REGISTER_F(GrowthMap, Open)->Unit(benchmark::kMillisecond);

/// The pin walks the whole way. The budget of a frame is 2 ms.
BENCHMARK_DEFINE_F(GrowthMap, Walk)(benchmark::State& state) {
    constexpr int Blocks = 27;
    Open();
    const auto view = Scenes::Find<EventGrowthMapView>();
    std::optional<Task<EventGrowthMapView::Place>> step;
    int index = 0;
    for (auto _ : state) {
        if (!step || step->IsDone()) {
            const int from = std::exchange(index, (index + 1) % Blocks);
            step.emplace(view->MoveBlockAsync(from, index));
        }
        application->RunFrame();
    }
    Run(std::move(*step));
}
BENCHMARK_REGISTER_F(GrowthMap, Walk)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace Zav
