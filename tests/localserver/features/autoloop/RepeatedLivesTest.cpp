/*
 * Checks series of lives that are played one after the other with the settings of the first. A
 * series opens with `StartFirst`, goes on with `StartNext` and ends with its last live, an early
 * final step or `BreakAsync`; `Finish` starts a live and finishes it at once. The tests follow the
 * daily limit, the sums and the rewards through these steps, and move the server's clock to change
 * the day. The last test uses single lives to check the price of an event.
 */
#include "shared/masters/EventAggregationBaseMaster.h"
#include "shared/masters/HonorMaster.h"
#include "shared/services/IAutoLoopLiveService.h"
#include "shared/services/ILiveService.h"
#include "tests/localserver/ServerTest.h"

using namespace LocalServer;

namespace {

class RepeatedLivesTest : public ServerTest {
  protected:
    RepeatedLivesTest() {
        // Replaces the whole table of `GameTest`. No recovery items are named, so drinks do not
        // make up for missing voltage here. A day allows 4 lives, or 9 while the higher limit
        // lasts.
        Fill<CommonValueMaster>(R"([{"Type": "GameLogicHours", "Value": 8}, {"Type": "AutoLoopLiveRecoveryItemIds"},
                                    {"Type": "AutoLoopLiveMaxCountNormal", "Value": 4},
                                    {"Type": "AutoLoopLiveMaxCountPass", "Value": 9},
                                    {"Type": "AutoLoopLiveLimitExtensionPrice"},
                                    {"Type": "AutoLoopLiveLimitExtensionDurationDays", "Value": 30}])");
        CreateUser();
    }

    Task<AutoLoopLiveStartResponse> StartFirst(int voltage, int count) {
        AutoLoopLiveInitialStartRequest request;
        // The common fields belong to the base type, so that part is assigned by itself, and the
        // number of lives is added after it.
        static_cast<LiveStartRequest&>(request) = {.ChartIds = {Chart}, .VoltageUseCount = voltage, .DeckId = 1};
        request.LoopNum = count;
        return IAutoLoopLiveService{client}.InitialStartAsync(request);
    }
    // Sends only the chart. Voltage and deck remain those of the first live.
    Task<AutoLoopLiveStartResponse> StartNext(int chart = Chart) {
        return IAutoLoopLiveService{client}.StartAsync({.ChartIds = {chart}});
    }
    AutoLoopLiveResult Finish(Task<AutoLoopLiveStartResponse> start, bool isLast = false) {
        AutoLoopLiveFinishRequest request;
        request.PlayIdx = Run(std::move(start)).PlayIdx;
        request.ScoreData.Hp = 1;
        // Ends the series with this live, even if more were planned.
        request.IsManualFinalStep = isLast;
        return Run(IAutoLoopLiveService{client}.FinishAsync(request));
    }
    int CountLeftToday() { return Run(IAutoLoopLiveService{client}.GetStatusAsync()).DailyRemainingCount(); }
};

TEST_F(RepeatedLivesTest, ASeriesBeginsOnlyWhenAllOfItIsPossible) {
    EXPECT_EQ(RefusalOf(StartNext()), ApiStatusCode::LiveAlreadyEnded);
    EXPECT_EQ(RefusalOf(StartFirst(1, 0)), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(RefusalOf(StartFirst(1, 5)), ApiStatusCode::DailyLimitExceed);
    // 3 points for each of 4 lives make 12, more than the 10 at hand, though the first live alone
    // could be paid.
    EXPECT_EQ(RefusalOf(StartFirst(3, 4)), ApiStatusCode::ValueNotEnough);
    // Four times `INT_MAX` does not fit in 32 bits and would wrap to -4, which looks affordable.
    // The sum has to be worked out in a wider type.
    EXPECT_EQ(RefusalOf(StartFirst(INT_MAX, 4)), ApiStatusCode::ValueNotEnough);
}

TEST_F(RepeatedLivesTest, EachLiveCountsForTheDayAndAddsToTheSums) {
    EXPECT_FALSE(Finish(StartFirst(1, 4)).IsLoopEnd);
    EXPECT_EQ(RefusalOf(StartNext(EasyChart)), ApiStatusCode::ConditionNotSatisfied);
    const auto result = Finish(StartNext(), true);
    EXPECT_TRUE(result.IsLoopEnd);
    // Covers both lives, with 10 for each point of voltage.
    EXPECT_EQ(result.UserExp, 20);
    EXPECT_EQ(RefusalOf(StartNext()), ApiStatusCode::LiveAlreadyEnded);
    // Two of the four lives are used, so a series of three no longer fits. The two that were
    // planned but not played do not count.
    EXPECT_EQ(RefusalOf(StartFirst(0, 3)), ApiStatusCode::DailyLimitExceed);

    server->GetClock().Advance(TimeSpan::FromDays(1));
    EXPECT_EQ(CountLeftToday(), 4);
}

TEST_F(RepeatedLivesTest, ALiveThatIsGivenUpDoesNotCountForTheDay) {
    Finish(StartFirst(1, 3));
    Run(StartNext());
    // A running live counts from its start: one finished and one running leave 2 of 4. Giving up
    // the running one brings back 3.
    EXPECT_EQ(CountLeftToday(), 2);
    Run(IAutoLoopLiveService{client}.BreakAsync());
    EXPECT_EQ(CountLeftToday(), 3);

    Finish(StartFirst(1, 3));
    Run(IAutoLoopLiveService{client}.BreakAsync()); // between two lives
    EXPECT_EQ(CountLeftToday(), 2);

    Run(StartFirst(1, 1));
    server->GetClock().Advance(TimeSpan::FromDays(1));
    Run(IAutoLoopLiveService{client}.BreakAsync());
    // The live belongs to the day on which it started. Taking it off the new day would leave 5.
    EXPECT_EQ(CountLeftToday(), 4) << "it was one of yesterday's";
}

TEST_F(RepeatedLivesTest, ASeriesGoesOnWhenAHigherLimitExpires) {
    // Noon is far from the change of day at 8 o'clock, so the lives before and after the limit
    // expires fall on the same day.
    server->GetClock().Set(DateTime(2030, 5, 10, 12));
    Run(IAutoLoopLiveService{client}.ExtendAutoLoopLiveDailyLimitAsync());
    server->GetClock().Advance(TimeSpan::FromDays(30) - TimeSpan::FromMinutes(1));
    for (int i = 0; i < 5; ++i)
        Finish(i == 0 ? StartFirst(0, 7) : StartNext());
    server->GetClock().Advance(TimeSpan::FromMinutes(1));
    // Five lives are played and the limit is 4 again, which must show as 0 and not as -1. The
    // series of 7 may still be completed.
    EXPECT_EQ(CountLeftToday(), 0);
    EXPECT_FALSE(Finish(StartNext()).IsLoopEnd);
    EXPECT_TRUE(Finish(StartNext()).IsLoopEnd);
    EXPECT_EQ(RefusalOf(StartFirst(0, 1)), ApiStatusCode::DailyLimitExceed);
}

TEST_F(RepeatedLivesTest, AbortingKeepsTheRewardsOfFinishedLives) {
    Finish(StartFirst(2, 3));
    const int64_t running = Run(StartNext()).PlayIdx;
    // Only the finished live pays, 2 points at 10 diamonds each. The running one brings nothing
    // and can no longer be finished, not even as a single live.
    EXPECT_EQ(Run(IAutoLoopLiveService{client}.BreakAsync()).Rewards.at(0).Num, 20);
    EXPECT_EQ(RefusalOf(ILiveService{client}.FinishAsync({.PlayIdx = running})), ApiStatusCode::LiveAlreadyEnded);
    EXPECT_EQ(RefusalOf(IAutoLoopLiveService{client}.BreakAsync()), ApiStatusCode::LiveAlreadyEnded);
    EXPECT_EQ(GetUser().Stocks().at(Diamond), 120);
}

TEST_F(RepeatedLivesTest, EachLaterResultRepeatsTheStampOfTheFirst) {
    Fill<StampCardMaster>(R"([{"Id": 1, "StartDate": 0, "EndDate": 3155378975999999999}])");
    // The card has two places, so when the other series brings no stamp, it is not because the
    // card is full.
    Fill<StampCardItemMaster>(R"([{"StampCardId": 1, "Sequence": 1}, {"StampCardId": 1, "Sequence": 2}])");
    EXPECT_EQ(Finish(StartFirst(0, 4)).UpdatedStampCards.size(), 1u);
    for (const bool isLast : {false, true})
        EXPECT_EQ(Finish(StartNext(), isLast).UpdatedStampCards.size(), 1u);
    // Three lives are played by now, which leaves exactly one for this series.
    EXPECT_TRUE(Finish(StartFirst(0, 1)).UpdatedStampCards.empty()) << "another series";
}

TEST_F(RepeatedLivesTest, AnEventTakesWholeMultiplesOfItsPriceWhileItRuns) {
    // Event 6 has no `ReceptionCloseDate` and counts as over, which is its only difference from
    // event 5 that matters here.
    Fill<EventMaster>(R"([{"Id": 5, "StockId": 1, "StockAmountPerUse": 30, "ReceptionCloseDate": 3155378975999999999},
                          {"Id": 6, "StockId": 1, "StockAmountPerUse": 30}])");
    Fill<EventAggregationBaseMaster>(R"([{"Id": 50, "EventId": 5}, {"Id": 60, "EventId": 6}])");
    auto start = [&](int aggregation, int items) {
        return ILiveService{client}.StartSoloLiveAsync(
            {.ChartIds = {Chart}, .DeckId = 1, .BoostUseCount = items, .EventAggregationId = aggregation});
    };
    for (int items : {-30, 0, 45})
        EXPECT_EQ(RefusalOf(start(50, items)), ApiStatusCode::ConditionNotSatisfied) << items;
    // 120 is a multiple of 30, but the player has only 100.
    EXPECT_EQ(RefusalOf(start(50, 120)), ApiStatusCode::ValueNotEnough);
    EXPECT_EQ(RefusalOf(start(60, 30)), ApiStatusCode::TermsNotValid);
    // Two uses at 30 diamonds take 60 of the 100.
    EXPECT_EQ(Run(start(50, 60)).AffectedStocks.at(Diamond), 40);
}

} // namespace
