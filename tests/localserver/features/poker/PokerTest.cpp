/*
 * Plays the poker of an event through the client's services and checks cards, coins and refusals.
 * A live deals cards into the player's hand, whose state comes back with the live's result and can
 * be read again from the event's info. A hand of seven is full and waits until it is held or
 * changed, and the cards that did not fit begin the next one. The tests work on one account, with
 * the clock one day into the event.
 */
#include "localserver/features/events/EventFeature.h"
#include "shared/masters/EventAggregationBaseMaster.h"
#include "shared/masters/PokerCharacterHandMaster.h"
#include "shared/masters/TrumpCharacterMaster.h"
#include "shared/services/IAutoLoopLiveService.h"
#include "shared/services/IEventPokerService.h"
#include "shared/services/IEventService.h"
#include "shared/services/IHomeService.h"
#include "shared/services/ILiveService.h"
#include "tests/localserver/ServerTest.h"

using namespace LocalServer;

namespace {

/// A hand of any kind doubles its coins. Each pair of the characters 1 and 2 earns a bonus of 7.
class PokerTest : public ServerTest {
  protected:
    // Coins is the event's StockId, in which a win is paid. CoinRanking is the Id of its
    // EngineSpecific aggregation, under which the win is ranked.
    static constexpr int Event = 1, Coins = 700, CoinRanking = 11;
    const DateTime start{2026, 3, 2};

    PokerTest() {
        // The tables take dates as ticks. Hands can be settled until the close on day 5, although
        // the event itself ends on day 7.
        const auto after = [this](int days) { return start.AddDays(days).Ticks(); };
        Fill<EventMaster>(Format(R"([{{"Id": 1, "Name": "Event", "Type": "Poker", "StockId": 700, "StartDate": {0},
            "ReceptionCloseDate": {1}, "ResultAnnouncementDate": {2}, "EndDate": {3}}}])",
                                 after(0), after(5), after(6), after(7)));
        Fill<EventAggregationBaseMaster>(R"([{"Id": 10, "EventId": 1, "AggregationType": "MainAddPoint"},
                                             {"Id": 11, "EventId": 1, "AggregationType": "EngineSpecific"}])");
        Fill<StockMaster>(R"([{"Id": 1, "Name": "Diamond", "Category": "Diamond"}, {"Id": 601}, {"Id": 700}])");
        Fill<TrumpCharacterMaster>(
            R"([{"Id": 1, "CharacterId": 1, "NoOnly": [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13]},
                                       {"Id": 2, "CharacterId": 2, "NoOnly": [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13]}])");
        Fill<PokerCharacterHandMaster>(R"([{"Id": 1, "Name": "Both", "CoinAmount": 7, "CharacterIds": [1, 2]}])");
        std::string multipliers;
        // Hand 0 opens the JSON array and the later ones begin with a comma; the closing bracket
        // follows in the call of Fill. As the ten hands pay the same, a test need not know which
        // one was dealt.
        for (int hand = 0; hand < 10; ++hand)
            multipliers += Format(R"({0}{{"Hand": {1}, "Multiplier": 2}})", hand == 0 ? "[" : ", ", hand);
        Fill<PokerCoinMultiplierMaster>(multipliers + "]");
        // Comes before CreateUser, so that the account begins within the event's term.
        server->GetClock().Set(start.AddDays(1));
        CreateUser();
    }

    EventPokerData Play(int voltage) {
        // Refills the voltage before each live, so a test that wants little of it has to call
        // SetVoltage after Play.
        SetVoltage(100);
        const auto live = Run(
            ILiveService{client}.StartSoloLiveAsync({.ChartIds = {Chart}, .VoltageUseCount = voltage, .DeckId = 1}));
        const LiveResult result =
            Run(ILiveService{client}.FinishAsync({.PlayIdx = live.PlayIdx, .ScoreData = {.Hp = 1, .Score = 1'000}}));
        // The fixture has one event, so its data comes first. std::get throws if the data is of
        // another kind.
        return std::get<EventPokerData>(result.EventData.at(0).EventData);
    }
    EventPokerData GetHand() {
        return std::get<EventPokerData>(Run(IEventService{client}.GetInfoAsync(Event)).EventData);
    }
    // The changes are positions in the hand, counted from 0. Without any, the hand is held as it
    // is.
    EventPokerHoldOrChangeResponse Settle(std::vector<int> changes = {}) {
        return Run(IEventPokerService{client}.ConfirmHoldOrChangeAsync(std::move(changes)));
    }
    ApiStatusCode Refusal(std::vector<int> changes = {}) {
        return RefusalOf(IEventPokerService{client}.ConfirmHoldOrChangeAsync(std::move(changes)));
    }
    void SetVoltage(int amount) {
        server->EditPlayer(1, [=](Player& player) { player.SetStamina(StaminaCategory::Voltage, amount); });
    }
    // The tests do not choose the cards that are dealt, so they derive the expected bonus from the
    // hand that they got.
    static int BonusOf(const std::vector<EventTrump>& cards) {
        return EventPoker::CalculateAllCharacterHands(cards).empty() ? 0 : 7;
    }
};

TEST_F(PokerTest, AHandBeginsWithTwoCardsAndALiveAddsOnePerVoltage) {
    EXPECT_EQ(GetHand().DrawCards.size(), 2u);
    EXPECT_EQ(GetHand().TotalPoint, 0);
    // Two cards and three more make five. A card from the live brings 10 coins, so the hand has 3
    // * 10 = 30 before the bonus.
    const EventPokerData hand = Play(3);
    EXPECT_EQ(hand.DrawCards.size(), 5u);
    EXPECT_EQ(hand.CardsToFlip, 3);
    EXPECT_EQ(hand.TotalPoint, 30 + BonusOf(hand.DrawCards));
    EXPECT_EQ(hand.ResultGetPoint, hand.TotalPoint);
    EXPECT_EQ(GetHand().DrawCards, hand.DrawCards);
}

TEST_F(PokerTest, CardsBeyondTheSeventhBeginTheNextHandWithTheirCoins) {
    // 2 + 8 makes ten cards: five fill the hand up to seven, and three go to the next hand
    // together with their 3 * 10 coins.
    const EventPokerData full = Play(8);
    EXPECT_EQ(full.DrawCards.size(), 7u);
    EXPECT_EQ(full.CardsToFlip, 5);
    const auto settled = Settle();
    EXPECT_EQ(settled.DrawCards, full.DrawCards);
    EXPECT_EQ(settled.NewCards.size(), 3u);
    EXPECT_EQ(settled.NewHandCoins, 30);
    EXPECT_EQ(GetHand().DrawCards, settled.NewCards);
}

TEST_F(PokerTest, TheFirstTwoCardsOfAHandCompleteNoLinkBonus) {
    // A single pair of cards could lack the bonus by chance, so six hands are tried.
    for (int hand = 0; hand < 6; ++hand) {
        Play(7); // two cards more than fit into the hand
        const auto next = Settle().NewCards;
        EXPECT_EQ(next.size(), 2u);
        EXPECT_EQ(BonusOf(next), 0);
    }
}

TEST_F(PokerTest, ChangedCardsComeFromTheRestOfTheDeckAndTheWinIsPaidAndRanked) {
    const EventPokerData full = Play(5);
    // The positions need not be sorted. Seven cards were dealt and two replaced, so nine different
    // ones show that neither a kept nor a discarded card came back.
    const auto settled = Settle({6, 0});
    std::set<std::pair<int, int>> seen;
    for (const auto* cards : {&full.DrawCards, &settled.DrawCards})
        for (const EventTrump& card : *cards)
            seen.emplace(card.Number, card.Suit);
    EXPECT_EQ(seen.size(), 9u);
    EXPECT_EQ(settled.DrawCards[3], full.DrawCards[3]);
    EXPECT_EQ(settled.TotalPoint, 50 + BonusOf(settled.DrawCards));
    // Without a bonus the 50 coins are doubled to 100. The ranking has to count what was paid, not
    // the points of the hand.
    EXPECT_EQ(settled.Stocks.at(Coins), settled.TotalPoint * 2);
    EXPECT_EQ(GetHand().Ranks.at({CoinRanking, 0}).Point, settled.TotalPoint * 2);
}

TEST_F(PokerTest, OnlyAFullHandIsSettledAndOnlyWhileTheEventIsOpen) {
    // The new hand has only two cards, so there is nothing to settle yet.
    EXPECT_EQ(Refusal(), ApiStatusCode::ConditionNotSatisfied);
    Play(5);
    // Seven cards have the positions 0 to 6, and a position may be given only once. Both refusals
    // leave the hand waiting, as the popup below shows.
    EXPECT_EQ(Refusal({7}), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(Refusal({1, 1}), ApiStatusCode::ConditionNotSatisfied);
    const auto isForced = [this] { return Run(IHomeService{client}.GetHomeDataAsync({})).EventForcePopupType; };
    EXPECT_EQ(isForced(), EventForcePopupType::HoldOrChangeUnfixed);
    // The moment of the close is already too late. The popup stops asking for the hand, and
    // settling gets a status of its own instead of the one for a bad choice.
    server->GetClock().Set(start.AddDays(5));
    EXPECT_EQ(isForced(), EventForcePopupType::None);
    EXPECT_EQ(Refusal(), ApiStatusCode::EventPokerHoldChangePeriodNotValid);
}

TEST_F(PokerTest, ThrowingAHandAwayCostsOneVoltageAndItsCoins) {
    Play(3);
    // Has to follow Play, which sets the voltage to 100. One voltage pays for the first fold, and
    // the second is refused.
    SetVoltage(1);
    const auto fold = Run(IEventPokerService{client}.PokerFoldAsync(Event));
    EXPECT_EQ(fold.DrawCards.size(), 2u);
    EXPECT_EQ(GetHand().DrawCards, fold.DrawCards);
    EXPECT_EQ(GetHand().TotalPoint, 0);
    EXPECT_EQ(RefusalOf(IEventPokerService{client}.PokerFoldAsync(Event)), ApiStatusCode::ValueNotEnough);
}

TEST_F(PokerTest, ASeriesKeepsFullHandsAndCountsThem) {
    Fill<CommonValueMaster>(R"([{"Type": "GameLogicHours", "Value": 8}, {"Type": "AutoLoopLiveRecoveryItemIds"},
                                {"Type": "AutoLoopLiveMaxCountNormal", "Value": 4}])");
    SetVoltage(100);
    AutoLoopLiveInitialStartRequest first;
    first.ChartIds = {Chart};
    first.VoltageUseCount = 5;
    first.DeckId = 1;
    // Each of the two lives deals 2 + 5 = 7 cards. The second can only deal them once the first
    // hand has been kept, so one hand is counted and the other is still open at the end.
    first.LoopNum = 2;
    AutoLoopLiveResult result;
    auto playIdx = Run(IAutoLoopLiveService{client}.InitialStartAsync(first)).PlayIdx;
    for (int live = 0; live < 2; ++live) {
        if (live > 0)
            playIdx = Run(IAutoLoopLiveService{client}.StartAsync({.ChartIds = {Chart}})).PlayIdx;
        AutoLoopLiveFinishRequest finish;
        finish.PlayIdx = playIdx;
        finish.ScoreData = {.Hp = 1, .Score = 1'000};
        result = Run(IAutoLoopLiveService{client}.FinishAsync(finish));
        // The player may stop after each live, and then settles the hand that is shown.
        EXPECT_EQ(std::get<EventPokerData>(result.EventData.at(0).EventData).DrawCards, GetHand().DrawCards);
    }
    int hands = 0;
    for (const auto& [hand, count] : result.PokerHandCount)
        hands += count;
    EXPECT_EQ(hands, 1);
    EXPECT_EQ(std::get<EventPokerData>(result.EventData.at(0).EventData).DrawCards.size(), 7u); // waits for the player
    // The first hand had at least 5 * 10 coins, which were doubled. A bonus can only add to that.
    EXPECT_GE(GetUser().Stocks().at(Coins), 100);
    EXPECT_EQ(std::ranges::count(result.Rewards, Coins, &LiveReward::Id), 1);
}

} // namespace
