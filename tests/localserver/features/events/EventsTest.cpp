/*
 * Follows an event from its opening to its results and into a second round. The tests move the
 * server's clock, play lives that earn points and look at how points, rewards and rankings come
 * back through the event, home and present services. Rewards have two ways to the player: an
 * answer that announces them pays them into the stocks, and what was left over arrives as a
 * present at a home visit once the results are out. Publishing the event again under the same id
 * with a later start opens a new round.
 */
#include "localserver/features/events/EventFeature.h"
#include "shared/masters/EventRewardMasters.h"
#include "shared/services/IAutoLoopLiveService.h"
#include "shared/services/IEventService.h"
#include "shared/services/IHomeService.h"
#include "shared/services/ILiveService.h"
#include "shared/services/IPresentService.h"
#include "tests/localserver/ServerTest.h"

using namespace LocalServer;

namespace {

/// An event that is open for five days, counted for one, and shows its results for one. A live with a score of 500,000
/// earns 500 points.
class EventsTest : public ServerTest {
  protected:
    static constexpr int Event = 1, Main = 10, Daily = 11;
    const DateTime start{2026, 3, 2};

    EventsTest() {
        // The event and its rewards are in place before the user is made, and the clock stands at
        // day 1, inside the open days.
        PublishEvent(start);
        Fill<EventAggregationBaseMaster>(
            R"([{"Id": 10, "EventId": 1, "AggregationType": "MainAddPoint"},
                {"Id": 11, "EventId": 1, "AggregationType": "DailyAddPoint"}])");
        // The amounts differ so that tests can tell rewards apart: 10 for 500 points, 100 for
        // 1,500, and 1 for a place in the ranking below.
        Fill<EventPointRewardMaster>(
            R"([{"Id": 1, "AggregationId": 10, "RequiredPoint": 500, "Category": "Stock", "RewardId": 601, "Amount": 10},
                {"Id": 2, "AggregationId": 10, "RequiredPoint": 1500, "Category": "Stock", "RewardId": 601, "Amount": 100}])");
        Fill<EventRankingRewardMaster>(
            R"([{"Id": 1, "AggregationId": 10, "HighestRanking": 1, "LowestRanking": 100, "Category": "Stock",
                 "RewardId": 601, "Amount": 1}])");
        Fill<EventFreeRewardMaster>(R"([{"Id": 1, "EventId": 1, "Category": "Stock", "RewardId": 601, "Amount": 5}])");
        Move(1);
        CreateUser();
    }

    void PublishEvent(DateTime from, const std::string& more = "") {
        // Days are counted from the given start: lives count until day 5, results are shown from
        // day 6, and the event ends on day 7.
        const auto after = [=](int days) { return from.AddDays(days).Ticks(); };
        // The doubled braces are literal ones for Format. The extra text goes in just before the
        // closing brace, so it has to begin with a comma.
        Fill<EventMaster>(Format(R"([{{"Id": 1, "Name": "Event", "Type": "Bingo", "StartDate": {0},
            "ReceptionCloseDate": {1}, "ResultAnnouncementDate": {2}, "EndDate": {3}{4}}}])",
                                 after(0), after(5), after(6), after(7), more));
    }
    // Days are relative to the first start, even after the event was published anew. With a round
    // that starts at day 49, Move(50) is one day into it.
    void Move(double day) { server->GetClock().Set(start + TimeSpan::FromDays(day)); }

    // Beginning and finishing are separate so that a test can move the clock in between.
    int64_t Begin(int voltage = 1) {
        return Run(ILiveService{client}.StartSoloLiveAsync(
                       {.ChartIds = {Chart}, .VoltageUseCount = voltage, .DeckId = 1}))
            .PlayIdx;
    }
    LiveResult Finish(int64_t playIdx) {
        return Run(ILiveService{client}.FinishAsync({.PlayIdx = playIdx, .ScoreData = {.Hp = 1, .Score = 500'000}}));
    }
    /// The first two lives of a series of three.
    AutoLoopLiveResult PlayTwice() {
        Fill<CommonValueMaster>(R"([{"Type": "GameLogicHours", "Value": 8}, {"Type": "AutoLoopLiveRecoveryItemIds"},
                                    {"Type": "AutoLoopLiveMaxCountNormal", "Value": 4}])");
        AutoLoopLiveInitialStartRequest request;
        // The fields of the base are assigned through a cast, because designated initializers
        // cannot name members of a base class.
        static_cast<LiveStartRequest&>(request) = {.ChartIds = {Chart}, .VoltageUseCount = 1, .DeckId = 1};
        request.LoopNum = 3;
        FinishInSeries(Run(Series().InitialStartAsync(request)).PlayIdx);
        // Only the first live of a series uses InitialStartAsync; the following ones use
        // StartAsync. The third is left to the test, so the series is still open here.
        return FinishInSeries(Run(Series().StartAsync({.ChartIds = {Chart}})).PlayIdx);
    }
    AutoLoopLiveResult FinishInSeries(int64_t playIdx) {
        AutoLoopLiveFinishRequest finish;
        finish.PlayIdx = playIdx;
        finish.ScoreData = {.Hp = 1, .Score = 500'000};
        return Run(Series().FinishAsync(finish));
    }
    IAutoLoopLiveService Series() { return {client}; }
    EventInfo GetInfo() { return Run(IEventService{client}.GetInfoAsync(Event)); }
    // Points for the whole event are kept under day 0, daily ones under a day that counts from 1.
    // A live begun at 4.9 belongs to day 5.
    static int PointsOf(const AnyEventData& data, int aggregation = Main, int day = 0) {
        return BaseOf(data)->Ranks.at({aggregation, day}).Point;
    }
    int Tickets() { return GetUser().Stocks().at(Ticket); }
};

TEST_F(EventsTest, ALiveCountsForTheEventThatWasOpenWhenItBegan) {
    EXPECT_TRUE(Finish(Begin(0)).EventData.empty()) << "it cost nothing";
    Move(4.9);
    const int64_t last = Begin();
    // The event closes between beginning and finishing. The beginning decides, for the daily
    // points too: they go to day 5, although the clock is in day 6.
    Move(5.1);
    const LiveResult result = Finish(last);
    ASSERT_EQ(result.EventData.size(), 1u);
    EXPECT_EQ(PointsOf(result.EventData[0].EventData), 500);
    EXPECT_EQ(PointsOf(result.EventData[0].EventData, Daily, 5), 500);
    EXPECT_TRUE(Finish(Begin()).EventData.empty()) << "the event had closed";
    EXPECT_EQ(PointsOf(GetInfo().EventData), 500);
}

TEST_F(EventsTest, ARewardIsPaidOnceByTheAnswerThatShowsIt) {
    const int before = Tickets();
    const LiveResult first = Finish(Begin());
    // The answer tells up to which reward the player had been shown before. That is 0 here, while
    // the reward for 500 points is already in the stocks of the same answer.
    EXPECT_EQ(first.EventData.at(0).LastRewardRequiredPoints.at(Main), 0);
    EXPECT_EQ(first.Inventory->Stocks.at(Ticket), before + 10);
    EXPECT_EQ(GetInfo().LastRewardRequiredPoints.at(Main), 500);
    EXPECT_EQ(Tickets(), before + 10);

    server->EditPlayer(1, [](Player& player) { AddEventPoints(player, Main, 1'000); });
    // The points are now 1,500. The answer still names 500 as the last one shown, but pays the
    // next reward: 10 + 100 = 110 in total.
    EXPECT_EQ(GetInfo().LastRewardRequiredPoints.at(Main), 500);
    EXPECT_EQ(Tickets(), before + 110);
}

TEST_F(EventsTest, ASeriesPaysWithItsLastLiveAndListsTheEarlierOnes) {
    const int before = Tickets();
    PlayTwice();
    // The two lives have earned 1,000 points, past the first reward, but an open series pays
    // nothing yet.
    EXPECT_EQ(Tickets(), before);
    const auto result = FinishInSeries(Run(Series().StartAsync({.ChartIds = {Chart}})).PlayIdx);
    // The third live brings 1,500 points and ends the series, so both rewards are paid together.
    EXPECT_EQ(Tickets(), before + 110);
    EXPECT_EQ(PointsOf(result.EventData.at(0).EventData), 1'500);
    // The details cover the lives before the last one, hence two of three.
    EXPECT_EQ(result.EventPointDatas.at(Event).LoopLiveEventPointDetails.size(), 2u);
}

TEST_F(EventsTest, ASeriesThatIsBrokenOffIsPaidAndShownLikeAWholeOne) {
    const int before = Tickets();
    const auto last = PlayTwice(); // its results are shown after the break
    EXPECT_EQ(last.EventPointDatas.at(Event).LoopLiveEventPointDetails.size(), 1u);
    EXPECT_EQ(last.EventData.at(0).LastRewardRequiredPoints.at(Main), 0);
    Run(Series().BreakAsync());
    // After two lives there are 1,000 points, enough for the reward at 500 but not for the one at
    // 1,500.
    EXPECT_EQ(Tickets(), before + 10);
    EXPECT_EQ(GetInfo().LastRewardRequiredPoints.at(Main), 500) << "it was announced";
}

TEST_F(EventsTest, ARankingThatIsClosedTakesNoMorePoints) {
    const auto give = [&] {
        server->EditPlayer(1, [](Player& player) { player.Give({{RewardCategory::EventPoint, Main, 700}}); });
        return PointsOf(GetInfo().EventData);
    };
    Finish(Begin());
    // 500 from the live and 700 given. The same gift must add nothing while the event is counted,
    // at 5.5, nor while results are shown, at 6.5.
    EXPECT_EQ(give(), 1'200);
    for (const double day : {5.5, 6.5}) {
        Move(day);
        EXPECT_EQ(give(), 1'200) << day;
    }
}

TEST_F(EventsTest, ARewardThatNobodyHasAnnouncedComesWithTheResults) {
    // Points are added without any answer that would announce them, so the reward for 500 is still
    // open when the results come.
    server->EditPlayer(1, [](Player& player) { AddEventPoints(player, Main, 600); });
    Move(6.5);
    Run(IHomeService{client}.GetHomeDataAsync({}));
    const auto presents = Run(IPresentService{client}.GetAllPresentsAsync()).Presents;
    // The ranking reward may arrive as well. The amount of 10 picks out the one for points.
    EXPECT_EQ(std::ranges::count_if(presents, [](auto& present) { return present.second.Reward.Num == 10; }), 1);
    EXPECT_EQ(GetInfo().LastRewardRequiredPoints.at(Main), 500);
}

TEST_F(EventsTest, AVeteranHasPointsOnlyInEventsThatHaveBegun) {
    server->SetVeteran(true);
    const auto countAt = [&](double day) {
        Move(day);
        // Each count needs a new account, made after the clock was moved, as the points of a
        // veteran depend on the time of creation.
        client = Connect();
        CreateUser();
        int points = 0;
        // The id is looked up because the second account is not player 1.
        server->EditPlayer(GetUser().Profile->Id, [&](Player& player) { points = GetEventPoints(player, Main); });
        return points;
    };
    EXPECT_EQ(countAt(-1), 0);
    EXPECT_GT(countAt(1), 0);
}

TEST_F(EventsTest, TheRankingIsClosedWhileItIsCountedAndPaysAtTheNextVisit) {
    Finish(Begin());
    const auto rankings = Run(IEventService{client}.GetRankingsAsync(Event));
    EXPECT_EQ(rankings.at({Main, 0}).AroundMeRankings.at(0).Point, 500);
    EXPECT_TRUE(rankings.contains({Daily, 2}));
    const auto countPresents = [&] {
        // The home visit is what hands out the results, so it has to come before the presents are
        // read.
        Run(IHomeService{client}.GetHomeDataAsync({}));
        return Run(IPresentService{client}.GetAllPresentsAsync()).Presents.size();
    };
    Move(5.5);
    EXPECT_EQ(RefusalOf(IEventService{client}.GetRankingsAsync(Event)), ApiStatusCode::TermsNotValid);
    const size_t before = countPresents();
    Move(6.5);
    // One present, for the rank. The reward for 500 points was paid by the answer to the live, and
    // a second visit must not bring the rank's present again.
    EXPECT_EQ(countPresents(), before + 1);
    EXPECT_EQ(countPresents(), before + 1);
    Move(7.5);
    EXPECT_EQ(RefusalOf(IEventService{client}.GetInfoAsync(Event)), ApiStatusCode::TermsNotValid);
}

TEST_F(EventsTest, TwoPlayersMeetInTheRankingThatTheyArePaidBy) {
    // Only the first rank has a prize now, and its amount of 33 is used by no other reward.
    Fill<EventRankingRewardMaster>(
        R"([{"Id": 1, "AggregationId": 10, "HighestRanking": 1, "LowestRanking": 1, "Category": "Stock",
             "RewardId": 601, "Amount": 33}])");
    PublishEvent(start, R"(, "IsAllScoreEvent": true)");
    Finish(Begin());
    const auto first = std::exchange(client, Connect());
    // This token belongs to the second player, who is deleted with it at the end.
    const std::string token = CreateUser().UserToken;
    Finish(Begin());
    Finish(Begin());
    const auto second = std::exchange(client, Connect());
    CreateUser(); // a third one, who only watches
    const auto ranksOf = [&](const std::shared_ptr<TestClient>& player) {
        std::vector<int> ranks;
        const auto rankings = Run(IEventService{player}.GetRankingsAsync(Event));
        // Rank and points are packed into one number. The second player, first with 1,000 points,
        // gives 11,000, and the other, second with 500, gives 20,500.
        for (const EventRank& rank : rankings.at({Main, 0}).TopRankings)
            ranks.push_back(rank.Rank * 10'000 + rank.Point);
        return ranks;
    };
    for (const auto& player : {first, second, client}) {
        EXPECT_EQ(ranksOf(player), std::vector({11'000, 20'500}));
        // The total covers the three lives of both players and is the same for the one who only
        // watches.
        EXPECT_EQ(Run(IEventService{player}.GetInfoAsync(Event)).TotalPlayersScoreData.first, 1'500);
    }
    const auto countPrizes = [&](const std::shared_ptr<TestClient>& player) {
        Run(IHomeService{player}.GetHomeDataAsync({}));
        const auto presents = Run(IPresentService{player}.GetAllPresentsAsync()).Presents;
        return std::ranges::count_if(presents, [](auto& present) { return present.second.Reward.Num == 33; });
    };
    Move(6.5);
    EXPECT_EQ(countPrizes(second), 1);
    PublishEvent(start.AddDays(49));
    Move(50); // the first player has missed the results
    // The late visit still goes by the old standings, in which this player was second and wins
    // nothing.
    EXPECT_EQ(countPrizes(first), 0);
    // The old points must not show up in the ranking of the new round.
    EXPECT_TRUE(ranksOf(first).empty());

    client = first;
    Finish(Begin());
    // The client stays with the second player, who is then deleted; the ranking must drop to one.
    client = second;
    Finish(Begin());
    EXPECT_EQ(ranksOf(first).size(), 2u);
    Run(ILoginService{client}.DeleteUserAsync(token));
    EXPECT_EQ(ranksOf(first).size(), 1u);
}

TEST_F(EventsTest, PointsFromBeforeTheAccountsSharedThemCountAfterTheNextVisit) {
    Finish(Begin());
    server->EditPlayer(1, [](Player& player) {
        // Empties the standings shared between accounts but leaves the points in the player's own
        // state, as if they had been earned before the sharing began.
        player.world.players.SaveState(PlayerStore::Everybody, "EventStandings", R"({"events": []})");
    });
    const auto other = Connect();
    Run(ILoginService{other}.CreateUserAndLoginAsync({}, ""));
    const auto count = [&] {
        return Run(IEventService{other}.GetRankingsAsync(Event)).at({Main, 0}).TopRankings.size();
    };
    EXPECT_EQ(count(), 0u);
    // The visit of the player who owns the points writes them back into the shared standings,
    // where the other account can see them.
    Run(IHomeService{client}.GetHomeDataAsync({}));
    EXPECT_EQ(count(), 1u);
}

TEST_F(EventsTest, WhoMissedTheResultsIsPaidForThePointsOfAllPlayersThen) {
    const std::string forAll = R"(, "IsAllScoreEvent": true)";
    Fill<EventAllPlayerRewardMaster>(
        R"([{"Id": 1, "AggregationId": 10, "RequiredPoints": 500, "Category": "Stock", "RewardId": 601, "Amount": 77}])");
    PublishEvent(start, forAll);
    Finish(Begin());
    PublishEvent(start.AddDays(49), forAll);
    Move(49); // nobody has points in the new round yet
    // The first visit after the old round. Its total of 500 earns the reward; counting the new
    // round instead would give 0 and no present.
    Run(IHomeService{client}.GetHomeDataAsync({}));
    const auto presents = Run(IPresentService{client}.GetAllPresentsAsync()).Presents;
    EXPECT_EQ(std::ranges::count_if(presents, [](auto& present) { return present.second.Reward.Num == 77; }), 1);
}

TEST_F(EventsTest, AnEventGoesOnAfterTheClockWasAheadOfItsEnd) {
    Finish(Begin());
    const auto countPrizes = [&] {
        Run(IHomeService{client}.GetHomeDataAsync({}));
        const auto presents = Run(IPresentService{client}.GetAllPresentsAsync()).Presents;
        // An amount of 1 marks the ranking reward.
        return std::ranges::count_if(presents, [](auto& present) { return present.second.Reward.Num == 1; });
    };
    Move(6.5);
    const auto early = countPrizes();
    PublishEvent(start.AddDays(49));
    Move(50);
    // The count is not needed here. The visit is, since it lets the player enter the later round
    // before the clock goes back.
    countPrizes();
    PublishEvent(start);
    Move(2);
    // Going back must restore the points of the first round instead of beginning it anew.
    EXPECT_EQ(PointsOf(GetInfo().EventData), 500);
    Move(6.5);
    EXPECT_EQ(countPrizes(), early + 1) << "the rank may be better now";
}

TEST_F(EventsTest, AnEventThatReturnsBeginsAnew) {
    Finish(Begin());
    EXPECT_EQ(Run(IEventService{client}.GetFreeRewardAsync(Event)).Stocks.size(), 1u);
    EXPECT_EQ(RefusalOf(IEventService{client}.GetFreeRewardAsync(Event)), ApiStatusCode::ConditionNotSatisfied);
    PublishEvent(start.AddDays(49));
    Move(50);
    const EventInfo info = GetInfo();
    // The new round resets both the points and the free reward, though the event keeps its id.
    EXPECT_EQ(PointsOf(info.EventData), 0);
    EXPECT_TRUE(info.HasFreeReward);
}

} // namespace
