/*
 * These tests play lives against an in-process server during a bingo event and check what the
 * points earned do to the player's card. The fixture fills the event, card and reward tables and
 * sets the clock inside the event. `Play` then starts and finishes one live and hands back the
 * event part of the answer, while `GetCard` asks the server for the card as stored. Comparing the
 * two matters, since the answer shows the card before the draw. Tests of the closing phases move
 * the clock or refill `EventMaster`, then load the home data, which settles leftover points.
 */
#include "localserver/features/events/EventFeature.h"
#include "shared/masters/BingoCardMaster.h"
#include "shared/masters/EventAggregationBaseMaster.h"
#include "shared/services/IEventBingoService.h"
#include "shared/services/IEventService.h"
#include "shared/services/IHomeService.h"
#include "shared/services/ILiveService.h"
#include "shared/services/IPresentService.h"
#include "tests/localserver/ServerTest.h"

using namespace LocalServer;
using enum Shared::BingoCardType;

namespace {

/// A ball costs 200 points, and a live earns one for each 1,000 of its score. Each number that is hit pays 1 diamond,
/// each line 100 and a full card 10,000.
class BingoTest : public ServerTest {
  protected:
    static constexpr int Event = 1, Special = StockMaster::SpecialBingoCardId;
    const DateTime start{2026, 3, 2};
    Inventory liveChanges; ///< of the latest live

    // Day 0 opens the event, day 5 closes play, day 6 announces results and day 7 ends it, when
    // event 2 of another type begins. Tests pick their phase by these offsets, so moving a date
    // here changes what they prove. The clock is set to day 1 before the user is created.
    BingoTest() {
        const auto after = [this](int days) { return start.AddDays(days).Ticks(); };
        Fill<EventMaster>(Format(R"([{{"Id": 1, "Name": "Event", "Type": "Bingo", "StartDate": {0},
            "ReceptionCloseDate": {1}, "ResultAnnouncementDate": {2}, "EndDate": {3}}},
            {{"Id": 2, "Name": "Next", "Type": "Medley", "StartDate": {3}}}])",
                                 after(0), after(5), after(6), after(7)));
        Fill<EventAggregationBaseMaster>(R"([{"Id": 10, "EventId": 1, "AggregationType": "MainAddPoint"}])");
        Fill<StockMaster>(R"([{"Id": 1, "Name": "Diamond", "Category": "Diamond"}, {"Id": 601}, {"Id": 9812}])");
        Fill<BingoCardMaster>(
            R"([{"Id": 1, "MinCardNumber": 1, "LotNumberNeedPoint": 200, "RewardPhaseId": 1},
                {"Id": 2, "CardType": "Special", "MinCardNumber": 1, "LotNumberNeedPoint": 200, "RewardPhaseId": 1}])");
        Fill<BingoRewardMaster>(
            R"([{"Id": 1, "RewardPhaseId": 1, "Category": "Hit", "MaxCount": 24, "RewardCategory": "Stock", "RewardId": 1, "RewardAmount": 1},
                {"Id": 2, "RewardPhaseId": 1, "Category": "Bingo", "MaxCount": 12, "RewardCategory": "Stock", "RewardId": 1, "RewardAmount": 100},
                {"Id": 3, "RewardPhaseId": 1, "Category": "Complete", "MaxCount": 1, "RewardCategory": "Stock", "RewardId": 1, "RewardAmount": 10000}])");
        server->GetClock().Set(start.AddDays(1));
        CreateUser();
    }

    // Points are turned into a score at 1,000 each, so `Play(150)` sends a score of 150,000. A
    // live that is not cleared is sent with 0 HP.
    EventBingoData Play(int points, bool isCleared = true) {
        const auto live =
            Run(ILiveService{client}.StartSoloLiveAsync({.ChartIds = {Chart}, .VoltageUseCount = 1, .DeckId = 1}));
        const LiveResult result = Run(ILiveService{client}.FinishAsync(
            {.PlayIdx = live.PlayIdx, .ScoreData = {.Hp = isCleared ? 1 : 0, .Score = points * 1'000}}));
        // The voltage is refilled after each live so that a test can call this in a loop without
        // running out.
        server->EditPlayer(1, [](Player& player) { player.SetStamina(StaminaCategory::Voltage, 10); });
        liveChanges = result.Inventory.value_or(Inventory());
        // Without event data the caller gets an empty value, in which `Lottery` is unset; data of
        // another event type would make `std::get` throw.
        return result.EventData.empty() ? EventBingoData() : std::get<EventBingoData>(result.EventData[0].EventData);
    }
    BingoCardTypeData GetCards() { return Run(IEventBingoService{client}.GetBingoCardAsync(Event)); }
    BingoModel GetCard() { return *GetCards().CurrentBingoModel(); }
    size_t CountPresents() { return Run(IPresentService{client}.GetAllPresentsAsync()).Presents.size(); }
    int Diamonds() { return GetUser().Stocks().at(Diamond); }
    void SetSpecialCards(int count) {
        server->EditPlayer(1, [=](Player& player) { player.data.Stocks()[Special] = count; });
    }
    ApiStatusCode RefusalOfUpdate(BingoCardType type, int event = Event) {
        return RefusalOf(IEventBingoService{client}.UpdateBingoCardAsync(event, type));
    }

    // A number that has been hit is stored as 0, so the zeros are the opened fields.
    static int CountOpen(const BingoModel& card) { return int(std::ranges::count(card.Numbers, 0)); }
};

TEST_F(BingoTest, ACardHasFiveColumnsOfNumbers) {
    const BingoModel card = GetCard();
    ASSERT_EQ(card.Numbers.size(), 24u);
    EXPECT_EQ(std::set(card.Numbers.begin(), card.Numbers.end()).size(), 24u);
    for (size_t i = 0; i < 24; ++i) {
        // The list leaves out the centre of the 5x5 grid, field 12, so later entries sit one field
        // further: entry 12 is field 13, in column 3. Column 3 holds 46 to 60, since (46 - 1) / 15
        // and (60 - 1) / 15 both give 3. A 0 would wrap to a huge value and fail too.
        const size_t column = (i < 12 ? i : i + 1) % 5;
        EXPECT_EQ(size_t(card.Numbers[i] - 1) / 15, column);
    }
    EXPECT_EQ(card.RemainingBingoBallNum, 75);
}

TEST_F(BingoTest, PointsDrawBallsAndEveryRewardIsPaidOnce) {
    // 150 points are less than the 200 of one ball, so nothing is drawn and they wait on the card.
    const EventBingoData first = Play(150);
    EXPECT_FALSE(first.Lottery);
    EXPECT_EQ(first.BingoData.CurrentBingoModel()->RestPoint, 150);

    const BingoModel before = GetCard();
    const int diamonds = Diamonds();
    const EventBingoData second = Play(6'100); // with the rest, 31 balls and 50 points
    ASSERT_TRUE(second.Lottery);
    EXPECT_EQ(second.Lottery->BallNumbers.size(), 31u);
    // The answer mixes two moments: numbers and remaining balls are from before the draw, but the
    // rest of the points is from after it.
    const BingoModel shown = *second.BingoData.CurrentBingoModel();
    EXPECT_EQ(shown.Numbers, before.Numbers) << "the game shows the card as it was";
    EXPECT_EQ(shown.RemainingBingoBallNum, 75);
    EXPECT_EQ(shown.RestPoint, 50);

    const BingoModel after = GetCard();
    int hits = 0;
    // Hits are counted on the earlier card, because the stored one already has zeros in their
    // place.
    for (const uint8_t ball : second.Lottery->BallNumbers)
        hits += int(std::ranges::count(before.Numbers, ball));
    const int lines = int(EventBingo::CheckBingo(after.Numbers).Bingo.size());
    EXPECT_EQ(CountOpen(after), hits);
    EXPECT_EQ(after.RemainingBingoBallNum, 44);
    // The totals of the card equal those of this draw only because the first live drew nothing.
    EXPECT_EQ(after.GotRewards, second.Lottery->Rewards);
    // The 10,000 for a full card are not in this sum, so it holds while the 31 balls leave a
    // number closed.
    EXPECT_EQ(Diamonds(), diamonds + 10 + hits + 100 * lines) << "a live itself pays 10";
}

TEST_F(BingoTest, AFullCardEndsTheDrawAndKeepsThePoints) {
    SetSpecialCards(1);
    Run(IEventBingoService{client}.SetAutoNextBingoCardTypeAsync(Event, BingoCardType::Special));
    // 20,000 points would buy 100 balls, but there are only 75, so the card must fill up and at
    // least 5,000 points remain.
    const EventBingoData full = Play(20'000);
    ASSERT_TRUE(full.Lottery);
    // The keys are the Ids in `BingoRewardMaster`. The 12 lines are five rows, five columns and
    // two diagonals.
    EXPECT_EQ(full.Lottery->Rewards.at(1), 24);
    EXPECT_EQ(full.Lottery->Rewards.at(2), 12);
    EXPECT_EQ(full.Lottery->Rewards.at(3), 1);
    const int rest = 20'000 - 200 * int(full.Lottery->BallNumbers.size());
    // The answer still names the finished card; the special one chosen beforehand shows up in the
    // next query.
    EXPECT_EQ(full.BingoData.CurrentCardType, Normal);

    const BingoCardTypeData next = GetCards();
    EXPECT_EQ(next.CurrentCardType, BingoCardType::Special);
    EXPECT_EQ(next.CurrentBingoModel()->CardNumber, 1);
    EXPECT_EQ(next.CurrentBingoModel()->RestPoint, rest);
    EXPECT_EQ(GetUser().Stocks().at(Special), 0);
    EXPECT_EQ(liveChanges.Stocks.at(Special), 0) << "the game is told what the next card has cost";

    // With at least 5,000 points carried over, this fills the special card as well. The choice of
    // a special card cannot be paid again, so a normal one follows, and its number goes on from
    // the first normal card.
    Play(20'000); // there is no other special card
    EXPECT_EQ(GetCards().CurrentCardType, Normal);
    EXPECT_EQ(GetCard().CardNumber, 2);
}

TEST_F(BingoTest, AfterTheCloseTheLastPointsPayThroughThePresentBox) {
    Play(20'000); // more than the card takes
    ASSERT_GT(GetCard().RestPoint, 200);
    const size_t before = CountPresents();
    // One hour after the close the event has not ended, so the card can still be read below to see
    // that less than one ball's worth is left.
    server->GetClock().Set(start.AddDays(5).AddHours(1));
    Run(IHomeService{client}.GetHomeDataAsync({}));
    EXPECT_LT(GetCard().RestPoint, 200);
    EXPECT_GT(CountPresents(), before);
}

TEST_F(BingoTest, TheLastPointsPayEvenAPlayerWhoReturnsAfterTheEvent) {
    Play(20'000);
    const size_t before = CountPresents();
    // Day 8 is past the end, when the server refuses to show the card, so only the present box can
    // prove the payment.
    server->GetClock().Set(start.AddDays(8));
    Run(IHomeService{client}.GetHomeDataAsync({}));
    EXPECT_GT(CountPresents(), before);
}

TEST_F(BingoTest, ACardStaysWhateverHappensToOtherBingoEvents) {
    Play(150);
    const BingoModel before = GetCard();
    // A past bingo event now comes first in the table, while event 1 keeps its start and close.
    // The card must stay tied to its own event.
    Fill<EventMaster>(Format(R"([{{"Id": 3, "Name": "Past", "Type": "Bingo", "StartDate": 1, "ReceptionCloseDate": 2,
        "ResultAnnouncementDate": 3, "EndDate": 4}}, {{"Id": 1, "Name": "Event", "Type": "Bingo", "StartDate": {0},
        "ReceptionCloseDate": {1}, "ResultAnnouncementDate": {1}, "EndDate": {1}}}])",
                             start.Ticks(), start.AddDays(5).Ticks()));
    Run(IHomeService{client}.GetHomeDataAsync({}));
    EXPECT_EQ(GetCard().Numbers, before.Numbers);
    EXPECT_EQ(GetCard().RestPoint, 150);
}

TEST_F(BingoTest, TheLastPointsPayEvenWhenTheEventHasReturnedMeanwhile) {
    Play(20'000);
    const size_t before = CountPresents();
    // The event comes back under the same Id with later dates. The old points must be paid as
    // presents and not be carried to the new run's card.
    const DateTime next = start.AddDays(49);
    Fill<EventMaster>(Format(R"([{{"Id": 1, "Name": "Event", "Type": "Bingo", "StartDate": {0},
        "ReceptionCloseDate": {1}, "ResultAnnouncementDate": {1}, "EndDate": {1}}}])",
                             next.Ticks(), next.AddDays(5).Ticks()));
    server->GetClock().Set(next.AddDays(1));
    Run(IHomeService{client}.GetHomeDataAsync({}));
    EXPECT_GT(CountPresents(), before);
    EXPECT_EQ(GetCard().RestPoint, 0) << "a new card";
}

TEST_F(BingoTest, ACardWithALineCanBeGivenUp) {
    EXPECT_EQ(RefusalOfUpdate(Normal), ApiStatusCode::ConditionNotSatisfied);
    // Each live draws five balls until the first line appears, which is what allows the card to be
    // given up.
    while (EventBingo::CheckBingo(GetCard().Numbers).Bingo.empty())
        Play(1'000);
    EXPECT_NE(RefusalOfUpdate(BingoCardType::Special), ApiStatusCode()) << "the player has no special card";
    EXPECT_GT(CountOpen(GetCard()), 0);
    // One of the three special cards pays for the change, and the answer reports the 2 that are
    // left, not the difference.
    SetSpecialCards(3);
    const auto [card, changes] = Run(IEventBingoService{client}.UpdateBingoCardAsync(Event, BingoCardType::Special));
    EXPECT_EQ(card.CardNumber, 1);
    EXPECT_EQ(CountOpen(card), 0);
    EXPECT_EQ(changes.Stocks.at(Special), 2);
}

TEST_F(BingoTest, RefusesOtherEventsAndClosedPhases) {
    // Event 2 is not a bingo event.
    EXPECT_EQ(RefusalOf(IEventBingoService{client}.GetBingoCardAsync(2)), ApiStatusCode::ConditionNotSatisfied);
    server->GetClock().Set(start.AddDays(5).AddHours(1));
    EXPECT_EQ(RefusalOfUpdate(Normal), ApiStatusCode::TermsNotValid);
    EXPECT_EQ(RefusalOf(IEventBingoService{client}.SetAutoNextBingoCardTypeAsync(Event, Normal)),
              ApiStatusCode::TermsNotValid);
    EXPECT_EQ(GetCard().CardNumber, 1) << "the card can still be looked at";
    server->GetClock().Set(start.AddDays(8));
    EXPECT_EQ(RefusalOf(IEventBingoService{client}.GetBingoCardAsync(Event)), ApiStatusCode::TermsNotValid);
}

} // namespace
