/*
 * Plays a slot machine event through the client services and checks what the server answers and
 * stores. The fixture's constructor writes the master tables, sets the clock to the second day of
 * the event, creates the player and hands out medals. Each test then changes one table, one stock
 * or the clock and spins again, so the order of those steps decides the result. Requests that
 * should pass return their answer, while those that should fail return only the status code. With
 * a single prize row and gauge rates of 0 or 100, the outcomes do not depend on luck.
 */
#include "localserver/features/events/EventFeature.h"
#include "shared/masters/EventSpecificBonusMaster.h"
#include "shared/masters/NextConsumeStockMaster.h"
#include "shared/masters/SlotBonusTimeMaster.h"
#include "shared/masters/SlotMasters.h"
#include "shared/services/IEventService.h"
#include "shared/services/IEventSlotService.h"
#include "shared/services/ILiveService.h"
#include "shared/services/IPresentService.h"
#include "tests/localserver/ServerTest.h"

using namespace LocalServer;

namespace {

/// The machine takes 10 medals and gives 3 diamonds. The third spin fills the gauge.
class SlotTest : public ServerTest {
  protected:
    static constexpr int Event = 1, Medal = 700, Diamond = 1, Price = 801;
    const DateTime start{2026, 3, 2};

    SlotTest() {
        // Counts days from the start of the event: it opens on day 0, takes no more play from day
        // 5 and ends on day 7. Day 5 is the limit that the bonus time tests run into.
        const auto after = [this](int days) { return start.AddDays(days).Ticks(); };
        // Format fills in {0} to {3}, so the braces that belong to the JSON itself are doubled.
        Fill<EventMaster>(Format(
            R"([{{"Id": 1, "Name": "Event", "Type": "Slot", "StockId": 700, "StockAmountPerUse": 10, "StartDate": {0},
                  "ReceptionCloseDate": {1}, "ResultAnnouncementDate": {2}, "EndDate": {3}}}])",
            after(0), after(5), after(6), after(7)));
        Fill<EventAggregationBaseMaster>(R"([{"Id": 10, "EventId": 1, "AggregationType": "MainAddPoint"}])");
        Fill<StockMaster>(
            R"([{"Id": 1, "Name": "Diamond", "Category": "Diamond"}, {"Id": 601}, {"Id": 700}, {"Id": 801}])");
        Fill<CommonValueMaster>(R"([{"Type": "GameLogicHours", "Value": 8},
                                    {"Type": "EventSlotExtendableBonusTimeSeconds", "Value": 600}])");
        FillPrize(2);
        // Rows 2 and 3 both belong to effect 2, but row 3 has a phase and a weight of 99 against
        // 1. If it took part in an ordinary draw it would win about 99 times in 100, and the test
        // that expects SlotEffectId 2 would fail.
        Fill<SlotEffectMaster>(
            R"([{"Id": 1, "EffectId": 1, "NormalRate": 1, "ChanceTimeRate": 1, "ToChanceRate": 1},
                {"Id": 2, "EffectId": 2, "NormalRate": 1, "ChanceTimeRate": 1, "ToChanceRate": 1},
                {"Id": 3, "EffectId": 2, "Phase": 4, "NormalRate": 99, "ChanceTimeRate": 99, "ToChanceRate": 99}])");
        // The rate is looked up by the spins made before the current one. The first two spins see
        // 0 and 1, below the border of 2, and cannot start chance time; the third sees 2 and must.
        Fill<SlotVanticBonusGaugeMaster>(R"([{"Id": 1, "ChanceRateBorder": 0, "ChanceRate": 0},
                                             {"Id": 2, "ChanceRateBorder": 2, "ChanceRate": 100}])");
        // One step adds 900 seconds and costs 5 of stock 801. The point rate is in thousandths:
        // 1500 makes a live worth one and a half times its points.
        Fill<SlotBonusTimeMaster>(
            R"([{"EventId": 1, "ExtendCount": 0, "PointRate": 1500, "ExtendTime": 900, "StockId": 801, "StockAmount": 5}])");
        server->GetClock().Set(start.AddDays(1));
        CreateUser();
        SetStock(Medal, 1'000);
    }

    // The table has one row, so the prize is certain and only its effect varies. Effect 2 is a
    // plain win and effect 1 the jackpot that opens the bonus time. A test may call this again
    // between spins to switch.
    void FillPrize(int effectId) {
        Fill<SlotRewardMaster>(Format(R"([{{"Id": 1, "StockId": 1, "Amount": 3, "NormalRate": 1, "ChanceTimeRate": 1,
                                           "EffectId": {0}}}])",
                                      effectId));
    }
    void SetStock(int id, int amount) {
        server->EditPlayer(1, [=](Player& player) { player.data.Stocks()[id] = amount; });
    }
    SlotResult Spin(int bet = 1) { return Run(IEventSlotService{client}.PlaySlotAsync(Event, bet)); }
    ApiStatusCode RefusalOfSpin(int bet) { return RefusalOf(IEventSlotService{client}.PlaySlotAsync(Event, bet)); }
    ApiStatusCode RefusalOfExtension(int steps = 1) {
        return RefusalOf(IEventSlotService{client}.ExtendBonusTimeAsync(Event, steps));
    }
    // Plays one whole live and returns its result. The voltage is set anew each time because a
    // start spends 2 of it, and the finish must name the PlayIdx that the start returned.
    LiveResult Play() {
        server->EditPlayer(1, [](Player& player) { player.SetStamina(StaminaCategory::Voltage, 9); });
        const auto live =
            Run(ILiveService{client}.StartSoloLiveAsync({.ChartIds = {Chart}, .VoltageUseCount = 2, .DeckId = 1}));
        return Run(
            ILiveService{client}.FinishAsync({.PlayIdx = live.PlayIdx, .ScoreData = {.Hp = 1, .Score = 10'000}}));
    }
};

// A bet of 30 costs 30 * 10 = 300 of the 1'000 medals and pays 30 * 3 = 90 diamonds.
TEST_F(SlotTest, ABetMultipliesThePriceAndThePrize) {
    const int before = GetUser().Stocks().at(Diamond);
    const SlotResult result = Spin(30);
    EXPECT_EQ(result.SlotEffectId, 2); // the other effect shows a stamp, which the prize does not have
    EXPECT_EQ(result.Stocks.at(Medal), 700);
    EXPECT_EQ(result.Stocks.at(Diamond), before + 90);
    // Spins are counted per bet, in the order 1, 10, 30, so only the third counter moves.
    EXPECT_EQ(result.SlotPlayCounts, (std::vector{0, 0, 1}));
    // 2 is not one of the offered bets. It is refused for that reason, as the 700 medals left
    // would pay for it.
    EXPECT_EQ(RefusalOfSpin(2), ApiStatusCode::ConditionNotSatisfied);
    SetStock(Medal, 9);
    EXPECT_EQ(RefusalOfSpin(1), ApiStatusCode::ValueNotEnough);
}

TEST_F(SlotTest, APrizeThatThePlayerCannotHoldGoesToThePresentBox) {
    // With 100 of at most 110 diamonds in hand, a prize of 30 does not fit. It is not split: no
    // diamonds are added to the stock, and the present holds all 30.
    Fill<StockMaster>(R"([{"Id": 1, "Category": "Diamond", "MaxAmount": 110}, {"Id": 700}])");
    SetStock(Diamond, 100);
    EXPECT_EQ(Spin(10).Stocks, (OrderedMap<int, int>{{Medal, 900}}));
    const auto presents = Run(IPresentService{client}.GetAllPresentsAsync()).Presents;
    ASSERT_EQ(presents.size(), 1u);
    EXPECT_EQ(presents.begin()->second.Reward.Num, 30);
}

TEST_F(SlotTest, AFullGaugeBeginsChanceTimeAtItsBet) {
    Spin(10);
    EXPECT_EQ(Spin(10).ChanceTimeCount, 0);
    const SlotResult begun = Spin(10);
    EXPECT_EQ(begun.ChanceTimeCount, 100);
    // The counters start again from zero once chance time begins, so the gauge has to be filled
    // anew afterwards.
    EXPECT_EQ(begun.SlotPlayCounts, (std::vector{0, 0, 0}));
    EXPECT_EQ(RefusalOfSpin(1), ApiStatusCode::ConditionNotSatisfied);
    const auto info = std::get<EventSlotData>(Run(IEventService{client}.GetInfoAsync(Event)).EventData);
    // Index 1 is the bet of 10, which stays fixed until chance time is used up.
    EXPECT_EQ(info.SelectedToggleIndexInChanceTime, 1);
    for (int left = 90; left >= 0; left -= 10) {
        // Three spins have left 700 medals, too few for ten more at 100 each, so the price of one
        // spin is put back every time.
        SetStock(Medal, 100);
        EXPECT_EQ(Spin(10).ChanceTimeCount, left);
    }
    SetStock(Medal, 10);
    // At zero the bet is free again, and this spin is the first to be counted since the reset.
    EXPECT_EQ(Spin(1).SlotPlayCounts, (std::vector{1, 0, 0}));
}

TEST_F(SlotTest, AJackpotBeginsTheBonusTimeOrAddsToIt) {
    EXPECT_FALSE(Spin().SlotBonusTime);
    FillPrize(1);
    const DateTime end = Spin().SlotBonusTime->EndDate;
    EXPECT_NEAR((end - start.AddDays(1)).TotalSeconds(), 900, 60); // the clock runs
    // A second jackpot adds its 900 seconds to the current end and does not count them from now.
    EXPECT_EQ(Spin().SlotBonusTime->EndDate, end.AddSeconds(900));
    // One minute before play closes, 900 seconds would reach 840 seconds past the limit, so the
    // end is cut to day 5.
    server->GetClock().Set(start.AddDays(5).AddSeconds(-60));
    EXPECT_EQ(Spin().SlotBonusTime->EndDate, start.AddDays(5));
    server->GetClock().Set(start.AddDays(5));
    EXPECT_FALSE(Spin().SlotBonusTime); // medals can still be spent
}

TEST_F(SlotTest, ABonusTimeIsExtendedForAShortTimeAfterItsEnd) {
    // Ten of the price stock pay for exactly two steps.
    SetStock(Price, 10);
    // Refused without any bonus time, and below also while one is still running: only a finished
    // one can be extended.
    EXPECT_EQ(RefusalOfExtension(), ApiStatusCode::ConditionNotSatisfied);
    FillPrize(1);
    const DateTime end = Spin().SlotBonusTime->EndDate;
    EXPECT_EQ(RefusalOfExtension(), ApiStatusCode::ConditionNotSatisfied);
    // The table allows 600 seconds after the end, and this is the last of them.
    server->GetClock().Set(end.AddSeconds(599));
    EXPECT_EQ(RefusalOfExtension(3), ApiStatusCode::ValueNotEnough);
    // 10'000 steps could not be paid for either, so the answer shows that the limit on steps is
    // checked before the price.
    EXPECT_EQ(RefusalOfExtension(10'000), ApiStatusCode::LimitExceed);
    const auto [inventory, bonusTime] = Run(IEventSlotService{client}.ExtendBonusTimeAsync(Event, 2));
    EXPECT_EQ(inventory.Stocks.at(Price), 0);
    EXPECT_EQ(bonusTime.ExtendCount, 2);
    // The new time runs from the moment of the extension, not from the old end: 599 seconds later
    // plus 2 * 900.
    EXPECT_GE(bonusTime.EndDate, end.AddSeconds(599 + 1'800));
    server->GetClock().Set(bonusTime.EndDate.AddSeconds(600));
    EXPECT_EQ(RefusalOfExtension(), ApiStatusCode::ConditionNotSatisfied);
}

/// Paid diamonds take the place of free ones.
TEST_F(SlotTest, AnExtensionReportsAllThatItHasCost) {
    constexpr int Substitute = 802;
    // When stock 801 runs out, the rest is taken from 802. A step costs 5, so the 3 at hand go
    // first and 2 of the 10 substitutes follow, leaving 0 and 8. The answer must list both stocks.
    Fill<NextConsumeStockMaster>(R"([{"StockId": 801, "NextStockIds": [802]}])");
    SetStock(Price, 3);
    SetStock(Substitute, 10);
    FillPrize(1);
    server->GetClock().Set(Spin().SlotBonusTime->EndDate);
    const auto [inventory, bonusTime] = Run(IEventSlotService{client}.ExtendBonusTimeAsync(Event, 1));
    EXPECT_EQ(inventory.Stocks.at(Price), 0);
    EXPECT_EQ(inventory.Stocks.at(Substitute), 8);
}

TEST_F(SlotTest, ALiveEarnsMedalsAndMorePointsIfItBeganInTheBonusTime) {
    // The key {10, 0} holds the aggregation id from the fixture.
    const auto pointsOf = [](const LiveResult& result) {
        return std::get<EventSlotData>(result.EventData.at(0).EventData).Ranks.at({10, 0}).Point;
    };
    const LiveResult first = Play();
    const auto medals = std::ranges::find(first.Rewards, Medal, &LiveReward::Id);
    ASSERT_NE(medals, first.Rewards.end());
    EXPECT_EQ(medals->Num, 200);
    EXPECT_EQ(GetUser().Stocks().at(Medal), 1'200);
    EXPECT_EQ(std::get<EventSlotData>(first.EventData.at(0).EventData).ResultGetMedalBaseAmount, 100);
    const int points = pointsOf(first);
    FillPrize(1);
    Spin();
    // Both lives have the same score, so the second earns one and a half times the first on top of
    // it. Multiplying before dividing keeps the half of an odd number from being lost too early.
    EXPECT_EQ(pointsOf(Play()), points + points * 3 / 2);
}

} // namespace
