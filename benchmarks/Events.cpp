#include "benchmarks/FrameTimes.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/popups/ShowPopup.h"
#include "client/data/player/Player.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/events/ranking/EventRankingPresenter.h"
#include "client/scenes/events/ranking/EventRankingViews.h"
#include "client/ui/events/bingo/BingoCardPanel.h"
#include "engine/core/Scene.h"
#include "localserver/features/events/EventRecords.h"
#include "shared/events/EventPhase.h"

namespace Zav {
namespace {

/// From the tap until the event's top has faded in, with its panel. The shared modules and pictures are loaded. The
/// budget is 100 ms on the game's side, besides the fades.
BENCHMARK_DEFINE_F(SampleGame, OpenEventTop)(benchmark::State& state) {
    const auto event = EventMaster::GetCurrentOrDefault(DateTimeHelper::Now());
    Run(EventTopPresenter::LoadAsync(event));
    for (auto _ : state)
        Run(EventTopPresenter::LoadAsync(event));
}
BENCHMARK_REGISTER_F(SampleGame, OpenEventTop)->Unit(benchmark::kMillisecond);

/// A draw of 30 balls that opens most of a card. Its longest frame has a budget of 4 ms.
BENCHMARK_DEFINE_F(SampleGame, DrawThirtyBalls)(benchmark::State& state) {
    constexpr int Squares = 24, Balls = 30, Frames = 20 * 60;
    FrameTimes times;
    for (auto _ : state) {
        BingoModel card{.CardNumber = 1, .RemainingBingoBallNum = 60};
        BingoLottery draw{.Rewards = {{1001, 20}}};
        for (int i = 1; i <= Balls; ++i) {
            draw.BallNumbers.push_back(uint8_t(i));
            if (i <= Squares)
                card.Numbers.push_back(uint8_t(i));
        }
        const auto cards = std::make_shared<BingoCardTypeData>(BingoCardTypeData{{card}});
        const auto showing = ShowPopupAsync<BingoCardPanel>(EventMaster::Get(1), cards, std::optional(draw));
        while (!Scenes::Find<BingoCardPanel>())
            application->RunFrame();
        for (int i = 0; i < Frames && !showing.IsDone(); ++i)
            times.RunFrame(*this, i > 1); // the first frames paint the panel, and are no part of the draw
    }
    times.Report(state);
}
BENCHMARK_REGISTER_F(SampleGame, DrawThirtyBalls)->Unit(benchmark::kMillisecond)->Iterations(1);

/// A page of the rankings with 1,000 players, whose budget is 50 ms to open and 2 ms for a frame of scrolling.
class LongRanking : public SampleGame {
  public:
    void SetUp(benchmark::State& state) override {
        SampleGame::SetUp(state);
        const auto event = EventMaster::GetCurrentOrDefault(DateTimeHelper::Now());
        EventRankingPresenter::Load(event, 0);
        do
            application->RunFrame();
        while (SceneManager::IsLoading());
        carousel = Scenes::Find<EventRankingInfoCarousel>();

        const auto aggregation = GetMainAggregation(*event);
        EventRankings rankings;
        for (int rank = 1; rank <= 1000; ++rank) {
            auto profile = std::make_shared<UserProfile>(*Player::Data()->Profile);
            profile->Id = rank;
            rankings[{aggregation->Id, 0}].AroundMeRankings.push_back({100'000 - rank, rank, profile});
        }
        pages = EventRankingCarouselGenerator::GetCommonEventCarouselCellDataList({}, rankings);
    }

    Ptr<EventRankingInfoCarousel> carousel;
    EventRankingCarouselGenerator::Pages pages;
};

BENCHMARK_DEFINE_F(LongRanking, Open)(benchmark::State& state) {
    for (auto _ : state) {
        carousel->SetData(pages);
        application->RunFrame();
    }
}
BENCHMARK_REGISTER_F(LongRanking, Open)->Unit(benchmark::kMillisecond);

BENCHMARK_DEFINE_F(LongRanking, Scroll)(benchmark::State& state) {
    carousel->SetData(pages);
    application->RunFrame();
    const auto list = Scenes::Find<EventRankingListManager>();
    float position = 0;
    for (auto _ : state) {
        position = std::fmod(position + 100, 100'000.0f); // a fast fling
        list->ScrollTo(position, {});
        application->RunFrame();
    }
}
BENCHMARK_REGISTER_F(LongRanking, Scroll)->Unit(benchmark::kMillisecond);

/// The server's share of the rankings, whose budget is 20 ms.
BENCHMARK_DEFINE_F(SampleGame, AskForRankings)(benchmark::State& state) {
    const auto event = EventMaster::GetCurrentOrDefault(DateTimeHelper::Now());
    for (auto _ : state)
        server->EditPlayer(1, [&](LocalServer::Player& player) {
            benchmark::DoNotOptimize(LocalServer::GetEventRankings(player, *event));
        });
}
BENCHMARK_REGISTER_F(SampleGame, AskForRankings)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace Zav
