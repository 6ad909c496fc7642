#include "benchmarks/SampleGame.h"
#include "client/data/player/Player.h"
#include "client/scenes/events/growth/deck/EventGrowthActionCardDeckEditPresenter.h"
#include "shared/masters/CardMaster.h"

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
        Player::Data()->Cards()[FirstId + i] = Card::CreatePerfectCard(FirstId + i);
    const std::vector<GrowthMember> members(4);
    const auto bonus = GrowthSpecificBonusMaster::First();
    for (auto _ : state)
        benchmark::DoNotOptimize(EventGrowthActionCardDeckEditPresenter::GetRecommendActionCards(members, bonus.get()));
}
BENCHMARK_REGISTER_F(SampleGame, RecommendGrowthDeck)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace Zav
