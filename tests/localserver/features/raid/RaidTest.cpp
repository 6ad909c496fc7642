/*
 * Fights the bosses of a raid through the client's services and checks damage, prizes, ranks and
 * the change from one boss to the next. A live names its boss at the start and turns its score
 * into damage at the finish. Accounts share the HP of a boss, but each keeps its own rewards and
 * learns on its own next visit that a boss has fallen. The later tests add further accounts,
 * restarts, records of an earlier form and made-up players who attack as time passes.
 */
#include "localserver/features/live/SoloLive.h"
#include "localserver/features/raid/OwnBosses.h"
#include "shared/masters/EventAggregationBaseMaster.h"
#include "shared/masters/EventRewardMasters.h"
#include "shared/masters/MissionMasters.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/RaidRewardMasters.h"
#include "shared/masters/RaidSpecialBossMaster.h"
#include "shared/services/IAutoLoopLiveService.h"
#include "shared/services/IEventRaidService.h"
#include "shared/services/IEventService.h"
#include "shared/services/IHomeService.h"
#include "shared/services/ILiveService.h"
#include "shared/services/IMissionService.h"
#include "shared/services/IPresentService.h"
#include "tests/localserver/ServerTest.h"

using namespace LocalServer;

namespace {

/// Boss 21 has 100,000 HP and points of its own, 22 has none. 28 and 29 are special, and take turns.
class RaidTest : public ServerTest {
  protected:
    // The id of a boss is also that of its aggregation, which is how a live names it in
    // EventAggregationId.
    static constexpr int Event = 2, OtherEvent = 3, Boss = 21, Plain = 22, Special = 28, LastSpecial = 29;
    // Stocks: Words is the event's own and pays for special bosses, Prize comes from lines that
    // are passed, Drop from lives against Plain, and RankPrize from the first rank.
    static constexpr int Words = 700, Prize = 701, Drop = 702, RankPrize = 703;
    const DateTime start{2026, 3, 2};

    RaidTest() {
        engine::WriteFileSafely(
            content / "server/Raid.json",
            R"({"Bosses": [{"BossId": 22, "Drops": [{"Reward": {"Category": "Stock", "Id": 702, "Num": 2}}]}]})");
        // Nobody takes part but this player.
        engine::WriteFileSafely(content / "server/Roster.json", R"({"Players": []})");
        const auto after = [this](int days) { return start.AddDays(days).Ticks(); };
        Fill<EventMaster>(
            Format(R"([{{"Id": 2, "Name": "Event", "Type": "Raid", "StockId": 700, "StockAmountPerUse": 30,
            "StartDate": {0}, "ReceptionCloseDate": {1}, "ResultAnnouncementDate": {2}, "EndDate": {3}}},
            {{"Id": 3, "Name": "Another Event", "Type": "Slot"}}])",
                   after(0), after(5), after(6), after(7)));
        Fill<EventAggregationBaseMaster>(R"([{"Id": 20, "EventId": 2, "AggregationType": "MainAddPoint"},
            {"Id": 21, "EventId": 2, "AggregationType": "EngineSpecific"}, {"Id": 22, "EventId": 2, "AggregationType": "EngineSpecific"},
            {"Id": 28, "EventId": 2, "AggregationType": "EngineSpecific"}, {"Id": 29, "EventId": 2, "AggregationType": "EngineSpecific"}])");
        // The bosses can be challenged until the close on day 5, while the event lasts until day
        // 7.
        const std::string term = Format(R"("EventId": 2, "StartDate": {0}, "EndDate": {1})", after(0), after(5));
        Fill<RaidBossMaster>(
            Format(R"([{{"Id": 21, "Hp": 100000, {0}}}, {{"Id": 22, "Hp": 100000, "DailyRewardMultipliers": [3], {0}}},
                                        {{"Id": 28, "Hp": 1000, {0}}}, {{"Id": 29, "Hp": 1000, {0}}}])",
                   term));
        // The two special bosses follow each other in this order. After the last one has fallen,
        // the last one comes again.
        Fill<RaidSpecialBossMaster>(R"([{"Id": 1, "EventId": 2, "BossIds": [28, 29], "BossLoopType": "FinalLoop",
                                         "RaidType": "AllStarRaid"}])");
        // The first line lies at 50,000 HP and pays 1 Prize. The second names no Hp and stands for
        // the fall of the boss, which pays 10.
        Fill<RaidBossHpBonusMaster>(R"([{"Id": 1, "AggregationId": 21, "Hp": 50000}, {"Id": 2, "AggregationId": 21}])");
        Fill<RaidBossHpBonusDetailMaster>(
            R"([{"Id": 1, "BonusId": 1, "Category": "Stock", "RewardId": 701, "Amount": 1},
                                              {"Id": 2, "BonusId": 2, "Category": "Stock", "RewardId": 701, "Amount": 10}])");
        Fill<RaidBossLocalPointGroupMaster>(R"([{"GroupId": 1, "BossIds": [21]}])");
        // 50 points collected against boss 21 pay 100 Prizes. As the lines pay 1, 10 and 100, the
        // sum tells which of them were paid: 101 means the first line and the points.
        Fill<RaidBossLocalPointBonusMaster>(R"([{"Id": 1, "GroupId": 1, "LocalPoint": 50}])");
        Fill<RaidBossLocalPointBonusDetailMaster>(
            R"([{"Id": 1, "BonusId": 1, "Category": "Stock", "RewardId": 701, "Amount": 100}])");
        // Only the first rank is rewarded, so RankPrize also tells who came first.
        Fill<EventRankingRewardMaster>(R"([{"Id": 1, "AggregationId": 21, "HighestRanking": 1, "LowestRanking": 1,
                                            "Category": "Stock", "RewardId": 703, "Amount": 1}])");
        Fill<StockMaster>(R"([{"Id": 1, "Name": "Diamond", "Category": "Diamond"}, {"Id": 601},
                              {"Id": 700, "MaxAmount": 100}, {"Id": 701}, {"Id": 702}, {"Id": 703}])");
        server->GetClock().Set(start.AddDays(1));
        CreateUser();
        server->EditPlayer(1, [](Player& player) { player.SetStamina(StaminaCategory::Voltage, 100); });
    }

    // The score is multiplied by the voltage. Special bosses are paid for with stocks instead, 30
    // of Words for one attack, and then the voltage is 0.
    LiveResult Play(int bossId, int score, int voltage = 1, int stocks = 0) {
        const auto live = Run(ILiveService{client}.StartSoloLiveAsync({.ChartIds = {Chart},
                                                                       .VoltageUseCount = voltage,
                                                                       .DeckId = 1,
                                                                       .BoostUseCount = stocks,
                                                                       .EventAggregationId = bossId}));
        return Run(ILiveService{client}.FinishAsync({.PlayIdx = live.PlayIdx, .ScoreData = {.Hp = 1, .Score = score}}));
    }
    // The reference points into the result, which has to outlive it. With a temporary result it
    // may be used only within the same expression.
    static const EventRaidData& DataOf(const LiveResult& result) {
        return std::get<EventRaidData>(result.EventData.at(0).EventData);
    }
    EventRaidData GetTop() { return std::get<EventRaidData>(Run(IEventService{client}.GetInfoAsync(Event)).EventData); }
    RaidBossInfo GetPresent(int index = 0) {
        return Run(IEventRaidService{client}.GetActiveBossesAsync(Event)).Bosses.at(size_t(index));
    }
    RaidBossInfo GetPresentSpecial() {
        return Run(IEventRaidService{client}.GetActiveSpecialBossesAsync(Event)).Bosses.at(0);
    }
    int Held(int stockId) { return GetUser().Stocks()[stockId]; }
    /// The calls that follow are those of another, new player.
    std::shared_ptr<TestClient> JoinAnother() {
        // The former connection is handed back instead of being dropped, so a test can put it into
        // client again and go on as that player.
        auto former = std::exchange(client, Connect());
        CreateUser();
        // The new account has another id than 1, so its id is read from its profile.
        server->EditPlayer(GetUser().Profile->Id,
                           [](Player& player) { player.SetStamina(StaminaCategory::Voltage, 100); });
        return former;
    }
    // Starts a song against Boss and leaves it open, so that something can happen before its
    // finish.
    int64_t Begin() {
        return Run(ILiveService{client}.StartSoloLiveAsync(
                       {.ChartIds = {Chart}, .VoltageUseCount = 1, .DeckId = 1, .EventAggregationId = Boss}))
            .PlayIdx;
    }
    size_t CountPrizesInTheBox() {
        // Opening home puts uncollected rank rewards into the box, so it has to come before the
        // box is read.
        Run(IHomeService{client}.GetHomeDataAsync({}));
        const auto box = Run(IPresentService{client}.GetAllPresentsAsync()).Presents;
        return size_t(
            std::ranges::count_if(box, [](const auto& entry) { return entry.second.Reward.Id == RankPrize; }));
    }
    // Sets the stock of account 1, whichever player client stands for at the moment.
    void Hold(int stockId, int amount) {
        server->EditPlayer(1, [=](Player& player) { player.data.Inventory.Stocks[stockId] = amount; });
    }
};

TEST_F(RaidTest, AScoreIsDamageForEachVoltageAndPaysForTheLinesThatItPasses) {
    // A score of 30,000 with two voltage is 60,000 damage. The HP fall from 100,000 to 40,000 and
    // pass the line at 50,000, which pays 1 Prize. The same damage is worth 60 points and passes
    // the line at 50, which pays 100. The boss still stands, so the 10 for its fall are not paid.
    const LiveResult result = Play(Boss, 30'000, 2);
    const EventRaidData& data = DataOf(result);
    EXPECT_EQ(data.Damage, 60'000);
    EXPECT_EQ(data.TargetBossInfo->BeforeHp, 100'000);
    EXPECT_EQ(data.TargetBossInfo->Hp, 40'000);
    EXPECT_EQ(GetPresent().Hp, 40'000);
    EXPECT_EQ(data.LocalPointInfo->AfterPoint, 60);
    EXPECT_EQ(Held(Prize), 1 + 100);
    EXPECT_EQ(result.Inventory->Stocks.at(Prize), Held(Prize)) << "the game must know";
    EXPECT_EQ(Held(Words), 20);
}

TEST_F(RaidTest, ASongThatBeganInTimeStillHitsAfterTheClose) {
    // The song begins a minute before the close and is finished a minute after it. The start
    // decides whether the hit counts.
    server->GetClock().Set(start.AddDays(5).AddSeconds(-60));
    const auto live = Run(ILiveService{client}.StartSoloLiveAsync(
        {.ChartIds = {Chart}, .VoltageUseCount = 1, .DeckId = 1, .EventAggregationId = Boss}));
    server->GetClock().Set(start.AddDays(5).AddSeconds(60));
    const LiveResult result =
        Run(ILiveService{client}.FinishAsync({.PlayIdx = live.PlayIdx, .ScoreData = {.Hp = 1, .Score = 100'000}}));
    ASSERT_TRUE(DataOf(result).TargetBossInfo);
    EXPECT_EQ(DataOf(result).TargetBossInfo->Hp, 0);
    EXPECT_EQ(GetTop().DefeatBosses.size(), 1u);
}

TEST_F(RaidTest, ASongInARoomHitsTheBossToo) {
    server->EditPlayer(1, [](Player& player) {
        StartRoomLive(player, {.ChartIds = {Chart}, .VoltageUseCount = 2, .DeckId = 1, .EventAggregationId = Boss},
                      {2, 3});
    });
    // The room's live is the first one of this account, so its PlayIdx is 1. It is finished like a
    // solo live, and the two voltage double its score to 40,000.
    const LiveResult result =
        Run(ILiveService{client}.FinishAsync({.PlayIdx = 1, .ScoreData = {.Hp = 1, .Score = 20'000}}));
    EXPECT_EQ(DataOf(result).Damage, 40'000);
    EXPECT_EQ(GetPresent().Hp, 60'000);
}

TEST_F(RaidTest, AFallenBossIsRankedOnTheNextVisitAndFollowedByTheNextOne) {
    // The hit is one more than the boss has. Its HP stop at 0, while the ranking below keeps the
    // full 100,001.
    EXPECT_EQ(DataOf(Play(Boss, 100'001)).TargetBossInfo->Hp, 0);
    EXPECT_EQ(GetPresent().Number, 2);
    // The next boss is already there, but the rank reward waits for the visit to the event. GetTop
    // pays and announces a fallen boss once, so the second call finds none.
    EXPECT_EQ(Held(RankPrize), 0);
    const EventRaidData top = GetTop();
    ASSERT_EQ(top.DefeatBosses.size(), 1u);
    EXPECT_EQ(top.DefeatBosses[0].Rank, 1);
    EXPECT_EQ(top.TotalDefeatCount, 1);
    EXPECT_EQ(Held(RankPrize), 1);
    EXPECT_TRUE(GetTop().DefeatBosses.empty());
    const auto history = Run(IEventRaidService{client}.GetParticipatedBossesAsync(Event));
    ASSERT_EQ(history.size(), 1u);
    EXPECT_TRUE(history[0].IsPastRaid());
    const auto ranking = Run(IEventRaidService{client}.GetRankingAsync(Boss, 1));
    EXPECT_EQ(ranking.RankingInfo.TopRankings.at(0).Point, 100'001);
    // This one hit passed both lines, at 50,000 HP and at the fall, and each names its user.
    EXPECT_EQ(ranking.HpBonusUsers.size(), 2u);
}

TEST_F(RaidTest, RankRewardsThatWereNotCollectedWaitInThePresentBoxAfterTheEvent) {
    Play(Boss, 100'000);
    // The event is over and GetTop was not called, so the reward is still uncollected. It comes
    // into the box only when home is opened.
    server->GetClock().Set(start.AddDays(8));
    const auto countPrizes = [this] {
        const auto box = Run(IPresentService{client}.GetAllPresentsAsync()).Presents;
        return std::ranges::count_if(box, [](const auto& entry) { return entry.second.Reward.Id == RankPrize; });
    };
    EXPECT_EQ(countPrizes(), 0);
    // The second visit must not put the reward into the box again.
    for (int visit = 0; visit < 2; ++visit)
        Run(IHomeService{client}.GetHomeDataAsync({}));
    EXPECT_EQ(countPrizes(), 1);
}

TEST_F(RaidTest, ABossKeepsItsWoundsWhenTheClockWasAhead) {
    Play(Boss, 30'000);
    // The clock goes past the end of the event and back again. Neither the visits home nor the
    // raid that starts on day 49 may replace the state of the raid that began on day 0: 100,000 -
    // 30,000 HP are left.
    for (const int day : {8, 1}) {
        server->GetClock().Set(start.AddDays(day));
        Run(IHomeService{client}.GetHomeDataAsync({}));
        server->EditPlayer(1, [&](Player& player) { // opens the next raid
            player.SharedState<RaidRounds>().Get(Event, start.AddDays(49));
        });
    }
    EXPECT_EQ(GetPresent().Hp, 70'000);
}

TEST_F(RaidTest, AskingForTheSpecialBossesOfAnotherEventForgetsNothing) {
    Play(Boss, 100'000);
    // The other event is no raid and has no bosses. Asking about it must not drop the fallen boss
    // that still waits to be announced in the first one.
    EXPECT_TRUE(Run(IEventRaidService{client}.GetActiveSpecialBossesAsync(OtherEvent)).Bosses.empty());
    EXPECT_EQ(GetTop().DefeatBosses.size(), 1u);
}

TEST_F(RaidTest, TheFirstLivesOfADayDropMore) {
    // A live drops 2, and the first one of a day is multiplied by 3, which makes 6. The list of
    // multipliers has one entry, so the second live adds just 2. The next day begins the list
    // again: 8 + 6 = 14.
    Play(Plain, 1);
    EXPECT_EQ(Held(Drop), 6);
    Play(Plain, 1);
    EXPECT_EQ(Held(Drop), 8);
    server->GetClock().Advance(TimeSpan::FromDays(1));
    Play(Plain, 1);
    EXPECT_EQ(Held(Drop), 14);
}

TEST_F(RaidTest, SpecialBossesTakeTurnsAndOnlyTheOneThatIsThereCanBeChallenged) {
    Hold(Words, 90);
    // This name hides the start of the fixture, so the date is written with this-> further down.
    const auto start = [this](int bossId) {
        return RefusalOf(ILiveService{client}.StartSoloLiveAsync(
            {.ChartIds = {Chart}, .DeckId = 1, .BoostUseCount = 30, .EventAggregationId = bossId}));
    };
    // The first special boss is there, so the last one cannot be challenged yet.
    EXPECT_EQ(start(LastSpecial), ApiStatusCode::TermsNotValid);
    // One attack costs 30 Words and no voltage. Its 2,000 damage is more than the 1,000 HP, so the
    // boss falls at once and the next one takes its place.
    Play(Special, 2'000, 0, 30);
    EXPECT_EQ(Held(Words), 60);
    EXPECT_EQ(GetPresentSpecial().BossId, LastSpecial);
    EXPECT_EQ(start(Special), ApiStatusCode::TermsNotValid);
    Play(LastSpecial, 2'000, 0, 30);
    EXPECT_EQ(GetPresentSpecial().BossId, LastSpecial);
    // The numbers go on across the bosses: 28 was the first, 29 the second, and 29 again is the
    // third.
    EXPECT_EQ(GetPresentSpecial().Number, 3);
    server->GetClock().Set(this->start.AddDays(5).AddHours(1));
    EXPECT_EQ(start(LastSpecial), ApiStatusCode::TermsNotValid);
}

TEST_F(RaidTest, AnAllStarLiveCostsAndHitsLikeAnother) {
    Hold(Words, 30);
    // The request has sixteen places without a card and is refused until one is filled. The
    // refusal costs nothing, or the 30 Words would not be there for the start that follows.
    RaidAllStarSoloLiveStartRequest request{Special, Chart, std::vector<int>(16), 0};
    IEventRaidService raid{client};
    EXPECT_EQ(RefusalOf(raid.StartRaidAllStarSoloLiveAsync(request)), ApiStatusCode::ConditionNotSatisfied);
    request.CardIds[3] = 11;
    const auto live = Run(raid.StartRaidAllStarSoloLiveAsync(request));
    EXPECT_EQ(live.AffectedStocks.at(Words), 0);
    const LiveFinishRequest finish{.PlayIdx = live.PlayIdx, .ScoreData = {.Hp = 1, .Score = 400}};
    const auto result = Run(raid.FinishRaidAllStarLiveAsync(finish));
    // 1,000 HP less the score of 400. The play is over after that, so sending the same finish
    // again cannot hit the boss twice.
    EXPECT_EQ(std::get<EventRaidData>(result.EventData.at(0).EventData).TargetBossInfo->Hp, 600);
    EXPECT_EQ(result.Inventory.Stocks.at(Diamond), Held(Diamond));
    EXPECT_EQ(RefusalOf(raid.FinishRaidAllStarLiveAsync(finish)), ApiStatusCode::LiveAlreadyEnded);

    // Starting a live with these cards has not stored them as the deck; only the call below does.
    // A deck may have empty places but not the same card in two of them.
    EXPECT_TRUE(Run(raid.GetRaidAllStarDeckContentAsync(Event)).empty());
    Run(raid.ModifyRaidAllStarDeckContentAsync(Event, request.CardIds));
    EXPECT_EQ(Run(raid.GetRaidAllStarDeckContentAsync(Event)), request.CardIds);
    request.CardIds[4] = 11;
    EXPECT_EQ(RefusalOf(raid.ModifyRaidAllStarDeckContentAsync(Event, request.CardIds)),
              ApiStatusCode::ConditionNotSatisfied);
}

TEST_F(RaidTest, ASeriesAddsUpWhatThePresentBossHasTakenAndListsWhatEarlierOnesPaid) {
    Fill<CommonValueMaster>(R"([{"Type": "GameLogicHours", "Value": 8}, {"Type": "AutoLoopLiveRecoveryItemIds"},
                                {"Type": "AutoLoopLiveMaxCountNormal", "Value": 4}])");
    AutoLoopLiveInitialStartRequest first;
    first.ChartIds = {Chart};
    first.VoltageUseCount = 1;
    first.DeckId = 1;
    first.EventAggregationId = Boss;
    first.LoopNum = 4;
    int64_t playIdx = 0;
    AutoLoopLiveResult result;
    // The first boss falls from 100,000 to 40,000 and then to 0. The last two lives hit the second
    // boss for 10,000 + 20,000, and only these count in the damage shown at the end. BeforeHp is
    // what that boss had before the series touched it.
    for (const int score : {60'000, 60'000, 10'000, 20'000}) { // the second one sends the boss home
        // The first live opens the series with its settings, and the later ones only name the
        // chart and the boss.
        playIdx = playIdx == 0
                      ? Run(IAutoLoopLiveService{client}.InitialStartAsync(first)).PlayIdx
                      : Run(IAutoLoopLiveService{client}.StartAsync({.ChartIds = {Chart}, .EventAggregationId = Boss}))
                            .PlayIdx;
        AutoLoopLiveFinishRequest finish;
        finish.PlayIdx = playIdx;
        finish.ScoreData = {.Hp = 1, .Score = score};
        result = Run(IAutoLoopLiveService{client}.FinishAsync(finish));
    }
    EXPECT_EQ(DataOf(result).TargetBossInfo->Number, 2);
    EXPECT_EQ(DataOf(result).Damage, 30'000);
    EXPECT_EQ(DataOf(result).TargetBossInfo->BeforeHp, 100'000);
    const auto prizes = std::ranges::find(result.Rewards, Prize, &LiveReward::Id);
    ASSERT_NE(prizes, result.Rewards.end());
    // The first boss paid 1 for the line at half its HP and 10 for its fall, and the points paid
    // 100 when they passed 50 in the first live. The second boss still has 70,000 HP and has paid
    // nothing.
    EXPECT_EQ(prizes->Num, 1 + 10 + 100);
}

TEST_F(RaidTest, AllPlayersShareABossAndEachIsPaidOnceWhoeverHitsItLast) {
    // The three players deal 60,000, 30,000 and 10,000, together just the HP of the boss. The one
    // who hits last therefore has the third rank, and the earlier two hear of the fall only later.
    Play(Boss, 60'000);
    const auto first = JoinAnother();
    EXPECT_EQ(GetPresent().Hp, 40'000);
    Play(Boss, 30'000);
    const auto second = JoinAnother();
    EXPECT_EQ(DataOf(Play(Boss, 10'000)).TargetBossInfo->Rank, 3);
    JoinAnother();
    EXPECT_TRUE(GetTop().DefeatBosses.empty()) << "this player did not take part";
    EXPECT_EQ(GetPresent().Number, 2);

    // The restart shows that rewards still owed are stored and not just kept in memory. The clock
    // is set again, so that the raid goes on at the same moment.
    const DateTime now = server->GetClock().Now();
    Start();
    server->GetClock().Set(now);
    for (const auto& [player, rank] : {std::pair(first, 1), {second, 2}}) {
        client = player;
        const EventRaidData top = GetTop();
        EXPECT_EQ(top.TotalDefeatCount, 1);
        ASSERT_EQ(top.DefeatBosses.size(), 1u);
        EXPECT_EQ(top.DefeatBosses[0].Rank, rank);
        // The comparison gives 1 for the first rank and 0 for the second, which is the number of
        // prizes that each should hold.
        EXPECT_EQ(Held(RankPrize), rank == 1);
        EXPECT_TRUE(GetTop().DefeatBosses.empty());
        const auto ranking = Run(IEventRaidService{client}.GetRankingAsync(Boss, 1)).RankingInfo;
        ASSERT_EQ(ranking.TopRankings.size(), 3u);
        EXPECT_EQ(ranking.TopRankings[0].Point, 60'000);
        EXPECT_EQ(ranking.TopRankings[2].Point, 10'000);
    }
}

TEST_F(RaidTest, WhoComesBackAfterTheEventIsPaidForABossThatOthersHaveBeaten) {
    // The condition belongs to group 5, whose value is read at the end of the test.
    Fill<AchievementMaster>(R"([{"Id": 1, "GroupId": 5, "Sequence": 1, "ConditionId": 1290002, "ConditionValues": [5],
                                 "EventType": "Raid"}])");
    Play(Boss, 60'000);
    const auto first = JoinAnother();
    Play(Boss, 40'000);
    // Both players return on day 8, after the end. The second rank has no reward, so the box of
    // the player who hit last stays without a prize.
    server->GetClock().Set(start.AddDays(8));
    EXPECT_EQ(CountPrizesInTheBox(), 0u) << "the second rank";
    client = first;
    EXPECT_EQ(CountPrizesInTheBox(), 1u);
    // Opening home again does not pay a second time, and the achievement has counted the boss once
    // as well.
    EXPECT_EQ(CountPrizesInTheBox(), 1u);
    EXPECT_EQ(Run(IMissionService{client}.GetAchievementStatusAsync()).at(5).Value, 1);
}

TEST_F(RaidTest, ASongForABossWhoFallsMeanwhileStillCounts) {
    // This song is under way while another player takes all 100,000 HP. Its finish still belongs
    // to the first boss.
    const int64_t slow = Begin();
    const auto first = JoinAnother();
    Play(Boss, 100'000);
    client = first;
    const LiveResult result =
        Run(ILiveService{client}.FinishAsync({.PlayIdx = slow, .ScoreData = {.Hp = 1, .Score = 20'000}}));
    EXPECT_EQ(DataOf(result).TargetBossInfo->Number, 1);
    EXPECT_EQ(DataOf(result).TargetBossInfo->Hp, 0);
    // The late 20,000 damage must not hit the boss that has taken the place of the fallen one. It
    // counts in the ranking of the first boss, behind the other player's 100,000.
    EXPECT_EQ(GetPresent().Hp, 100'000);
    EXPECT_EQ(GetTop().DefeatBosses.at(0).Rank, 2);
}

TEST_F(RaidTest, ADeletedAccountLeavesOnlyItsDamage) {
    // The second connection gets an account of its own, and the token is kept because deleting the
    // account asks for it.
    const auto first = std::exchange(client, Connect());
    const std::string token = CreateUser().UserToken;
    server->EditPlayer(2, [](Player& player) { player.SetStamina(StaminaCategory::Voltage, 100); });
    // This damage passes the line at 50,000 HP, so the account would be named there if it were not
    // deleted.
    Play(Boss, 60'000);
    Run(ILoginService{client}.DeleteUserAsync(token));
    client = first;
    Play(Boss, 10'000);
    const auto ranking = Run(IEventRaidService{client}.GetRankingAsync(Boss, 1));
    // Only the player who stayed is ranked, and nobody is named for the line. The damage itself
    // remains: 100,000 - 60,000 - 10,000 = 30,000.
    EXPECT_EQ(ranking.RankingInfo.TopRankings.size(), 1u);
    EXPECT_TRUE(ranking.HpBonusUsers.empty());
    EXPECT_EQ(GetPresent().Hp, 30'000);
}

/// What an account has stored of a raid before players shared the bosses.
struct FormerRaid {
    DateTime start;
    // The boss that the account was fighting, by its id.
    std::map<int, OwnRaidBoss> present;
    std::vector<OwnRaidBoss> beaten;
    // How many of the beaten bosses, counted from the first, have already been announced and paid.
    size_t announced = 0;
    OrderedMap<int, int> points;

    // The names of these fields become the keys of the stored JSON, so renaming one would change
    // the record that the test writes.
    FIELDS(start, present, beaten, announced, points)
};

TEST_F(RaidTest, BossesThatAccountsFoughtAloneAreContinuedTogether) {
    // Writes the record under the name Raid directly into the account's stored state, without
    // playing for it.
    const auto store = [&](int64_t id, const FormerRaid& raid) {
        server->EditPlayer(id, [&](Player& player) { player.world.players.SaveState(id, "Raid", ToJson(raid)); });
    };
    // The first account has fought boss number 1 only. Asking for the boss here, before anyone
    // else joins, takes its record over into the shared raid.
    store(1, {.start = start, .present = {{Boss, {.id = Boss, .number = 1, .hp = 70'000, .damage = 30'000}}}});
    EXPECT_EQ(GetPresent().Hp, 70'000);
    const auto first = JoinAnother();
    // The second account is already at number 3. Its 280 points match the damage of 100,000 +
    // 100,000 + 80,000.
    store(2, {.start = start,
              .present = {{Boss, {.id = Boss, .number = 3, .hp = 20'000, .damage = 80'000}}},
              .beaten = {{.id = Boss, .number = 1, .damage = 100'000}, {.id = Boss, .number = 2, .damage = 100'000}},
              .announced = 1,
              .points = {{Boss, 280}}});
    // The raid goes on from the boss of the player who got furthest, not from the one that was
    // stored first.
    EXPECT_EQ(GetPresent().Number, 3);
    EXPECT_EQ(GetPresent().Hp, 20'000);
    // Two bosses were beaten and one of them announced, so number 2 is the one that is left to
    // announce.
    EXPECT_EQ(GetTop().DefeatBosses.size(), 1u) << "the first one was paid";
    EXPECT_EQ(Run(IEventRaidService{client}.GetBossLocalPointsAsync(Event)).at(Boss), 280);
    client = first;
    // For the first account, number 1 has fallen meanwhile. Its 30,000 damage stands behind the
    // 100,000 of the other account, hence the second rank.
    const auto fallen = GetTop().DefeatBosses;
    ASSERT_EQ(fallen.size(), 1u);
    EXPECT_EQ(fallen[0].Rank, 2);
}

/// With the sample's other players.
class RaidWithOthersTest : public RaidTest {
  protected:
    RaidWithOthersTest() {
        std::string players;
        for (int i = 0; i < 60; ++i)
            players += Format(R"({0}{{"Name": "Player {1}"}})", i ? ", " : "", i);
        // Replaces the empty roster of the base fixture, whose constructor has already used the
        // server and created the account.
        engine::WriteFileSafely(content / "server/Roster.json", R"({"Players": [)" + players + "]}");
        Start(); // settings are read once
    }
};

TEST_F(RaidWithOthersTest, TheOthersTakeAThirdAnHourButLeaveTheLastTenth) {
    // The server was started again after the base fixture had set its clock, so the day is set
    // once more.
    server->GetClock().Set(start.AddDays(1));
    const int64_t before = GetPresent().Hp;
    server->GetClock().Advance(TimeSpan::FromMinutes(10));
    // The others may take 90,000 of the 100,000 HP. A third of that is 30,000 an hour, or 5,000 in
    // ten minutes.
    EXPECT_NEAR(double(before - GetPresent().Hp), 5'000, 100);
    server->GetClock().Advance(TimeSpan::FromHours(20));
    // Twenty hours would be enough for several bosses, but the others stop at a tenth of the HP.
    // The boss stays at 10,000, and only a real player can finish it.
    EXPECT_EQ(GetPresent().Hp, 10'000);
    EXPECT_EQ(GetPresent().Number, 1);
    // Deals exactly what is left, so the shares of all who took part must add up to the HP of the
    // boss. The tolerance leaves room for rounding when the others' damage is split.
    Play(Boss, 10'000);
    const auto ranking = Run(IEventRaidService{client}.GetRankingAsync(Boss, 1));
    int64_t all = 0;
    for (const EventRank& rank : ranking.RankingInfo.TopRankings)
        all += rank.Point;
    EXPECT_NEAR(double(all), 100'000, 100);
    EXPECT_EQ(ranking.HpBonusUsers.size(), 2u);
    // One of the others passed the line at half the HP, and this player brought the fall.
    EXPECT_NE(ranking.HpBonusUsers[0].Profile->Id, ranking.HpBonusUsers[1].Profile->Id);
}

TEST_F(RaidWithOthersTest, TheMadeUpPlayersAttackOnceNotOnceForEachAccount) {
    server->GetClock().Set(start.AddDays(1));
    const int64_t before = GetPresent().Hp;
    server->GetClock().Advance(TimeSpan::FromMinutes(10));
    const int64_t after = GetPresent().Hp;
    // If the made-up players attacked once for each account, a second account would add their
    // damage again, and the boss would have lost about 10,000 instead of 5,000.
    JoinAnother();
    EXPECT_NEAR(double(GetPresent().Hp), double(after), 100);
    EXPECT_NEAR(double(before - GetPresent().Hp), 5'000, 100);
}

TEST_F(RaidWithOthersTest, TheOthersSeldomDoExactlyTheSame) {
    server->EditPlayer(1, [](Player& player) {
        int ties = 0;
        // The numbers of twenty bosses give twenty separate splits of the same damage. Ties are
        // looked for within one boss, so the set begins empty for each.
        for (int number = 1; number <= 20; ++number) {
            std::set<int> damages;
            for (const auto& [userId, damage] :
                 GetRaidShares(player, {.id = Boss, .number = number, .othersDamage = 100'000'000}))
                ties += !damages.insert(damage).second;
        }
        EXPECT_LT(ties, 3);
    });
}

} // namespace
