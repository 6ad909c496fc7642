/*
 * Draws from the gachas and reward boxes of the sample data through the client and compares cards,
 * payments, limits and bonuses with what the master data promises. The account starts with 100,000
 * of stock 1, which pays for many of the draws. Tests that need a rare situation write it into the
 * player's Gachas state, or emit the event that would bring it about. Auditions and rerolls take
 * their payment when the player decides, not when the cards are shown.
 */
#include "localserver/features/gacha/GachaState.h"
#include "localserver/features/gacha/Odds.h"
#include "localserver/game/Events.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/FesGachaMasters.h"
#include "shared/masters/GachaDrawMaster.h"
#include "shared/services/IBoxGachaService.h"
#include "shared/services/IGachaService.h"
#include "shared/services/IHomeService.h"
#include "shared/services/IPresentService.h"
#include "tests/localserver/SampleServerTest.h"

using namespace LocalServer;

namespace {

// Ids of draws, not of gachas, which are numbered apart: 41 belongs to gacha 4, 61 to gacha 6, 72
// to gacha 7 and 92 to gacha 9.
constexpr int Single = 12, Ten = 13, ByTicket = 14, Eleven = 22, Audition = 41, Festival = 61, Request = 72,
              Reroll = 81, Bonus = 92;

class GachaTest : public SampleServerTest {
  protected:
    GachaTest() {
        // Set before the account is created. The tests rely on earlier progress: step 32 of gacha
        // 3 is already taken, and 33 comes next.
        server->SetVeteran(true);
        CreateUser();
        SetStock(1, 100'000);
    }
    void SetStock(int id, int amount) {
        server->EditPlayer(1, [&](Player& player) { player.data.Stocks()[id] = amount; });
    }
    int Stock(int id) { return GetUser().Stocks()[id]; }
    GachaResponse Draw(int drawId, int count = 1) { return Run(service().DrawGachaAsync(drawId, count)); }
    ApiStatusCode RefusalOfDraw(int drawId, int count = 1) {
        return RefusalOf(service().DrawGachaAsync(drawId, count));
    }
    IGachaService service() { return IGachaService{client}; }
};

TEST_F(GachaTest, ADrawCostsItsPriceAndGivesEveryCardThatItShows) {
    // Without any cards, the first one drawn has to be new. With no shells, the stock after the
    // draw equals what the duplicates paid.
    server->EditPlayer(1, [](Player& player) { player.data.Inventory.Cards.clear(); });
    SetStock(StockMaster::SoundShellId, 0);
    const auto answer = Draw(Ten);
    ASSERT_EQ(answer.DrawCards.size(), 10u);
    const auto user = GetUser();
    int shells = 0;
    for (const auto& [id, status] : answer.DrawCards) {
        EXPECT_TRUE(user.Inventory.Cards.contains(id)) << id;
        if (status != GachaCardStatus::NewCard)
            shells += CardMaster::Get(id)->Rarity()->SealAmount;
    }
    for (const Reward& bonus : answer.PickupMemberDuplicateBonuses)
        shells += bonus.Num;
    EXPECT_EQ(Stock(1), 100'000 - 2500);
    EXPECT_EQ(Stock(StockMaster::SoundShellId), shells);
    EXPECT_EQ(answer.DrawCards[0].Status, GachaCardStatus::NewCard);
}

TEST_F(GachaTest, ARepeatedCallIsPaidOnceAndGetsTheSameCards) {
    // One token for both calls makes the second a repeat of the first rather than a new draw, so
    // the price of 2500 is taken once.
    client->fixedToken = "AAAAAAAAAAAAAAAAAAAAAA==";
    const auto first = Draw(Ten), second = Draw(Ten);
    EXPECT_EQ(ToMessagePack(first), ToMessagePack(second));
    EXPECT_EQ(Stock(1), 97'500);
}

TEST_F(GachaTest, WhatThePlayerCannotPayForIsNotDrawn) {
    SetStock(1, 2499);
    SetStock(2, 0);
    EXPECT_EQ(RefusalOfDraw(Ten), ApiStatusCode::ValueNotEnough);
    EXPECT_EQ(Stock(1), 2499);
    EXPECT_EQ(RefusalOfDraw(32), ApiStatusCode::LimitExceed) << "a step that was taken";
    EXPECT_EQ(RefusalOfDraw(34), ApiStatusCode::ConditionNotSatisfied) << "a step that lies ahead";
    EXPECT_EQ(RefusalOfDraw(1011), ApiStatusCode::ConditionNotSatisfied) << "a gacha of the tutorial";
}

TEST_F(GachaTest, HomeAdvertisesStepsUntilAllAreTaken) {
    constexpr int Steps = 3;
    const auto isAdvertised = [&] {
        const auto banners = Run(IHomeService{client}.GetHomeDataAsync({})).Events;
        return std::ranges::any_of(banners, [](const EventNoticeData& banner) {
            return banner.Category == InformationCategory::Gacha && banner.EventId == Steps;
        });
    };
    EXPECT_TRUE(isAdvertised());
    // Raises the count of each step to its limit, as if the player had drawn them all, without
    // paying for them.
    for (const auto& step : GachaMaster::Get(Steps)->GetDraws())
        server->EditPlayer(1, [&](Player& player) { player.State<Gachas>().drawCounts[step->Id] = step->DrawLimit; });
    EXPECT_FALSE(isAdvertised());
}

TEST_F(GachaTest, TicketsAreSpentByTheChosenAmount) {
    SetStock(601, 12);
    EXPECT_EQ(Draw(ByTicket, 4).DrawCards.size(), 4u);
    // An amount of 0 counts as 1, so 12 - 4 - 1 leaves 7 tickets. The two refused calls take
    // nothing.
    EXPECT_EQ(Draw(ByTicket, 0).DrawCards.size(), 1u);
    EXPECT_EQ(RefusalOfDraw(ByTicket, 11), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(RefusalOfDraw(ByTicket, -1), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_GE(Stock(601), 7);
}

/// The odds panel shows texts. Drawn cards must follow them.
TEST_F(GachaTest, CardsComeAsOftenAsTheOddsSay) {
    const auto rates = Run(service().DetailRateAsync(2, false)).RateTabs;
    ASSERT_EQ(rates.size(), 2u);
    std::map<int, double> expected;
    double sum = 0;
    for (const auto& section : rates[0].LotteryCardSections)
        for (const auto& card : section.CardRates)
            sum += expected[card.CardMasterId] = std::stod(card.RateNumber);
    EXPECT_NEAR(sum, 100, 0.05);

    const auto gacha = GachaMaster::Get(2);
    const Odds odds = GetOdds(*gacha, *gacha->TableRates()[0], 50);
    // The fixed seed gives the same cards in each run, so the check cannot fail by chance now and
    // then. A card of 1 % is expected 1000 times in 100,000 draws and may be off by 300. One that
    // never came is counted as 0.
    Dice dice(7);
    std::map<int, int> drawn;
    constexpr int Draws = 100'000;
    for (int i = 0; i < Draws; ++i)
        ++drawn[PickCard(dice, odds)];
    for (const auto& [id, percent] : expected)
        EXPECT_NEAR(100.0 * drawn[id] / Draws, percent, 0.3) << id;
    // Both featured cards are of the rarest kind, and share half of its 3 %.
    EXPECT_NEAR(expected[10002] + expected[60002], 1.5, 0.01);
}

TEST_F(GachaTest, AnAuditionIsPaidForWhenAResultIsAccepted) {
    // Three results may be held at once without payment, and a fourth is refused. They are
    // numbered 0 to 2, so accepting number 3 fails as well.
    for (int i = 0; i < 3; ++i)
        Draw(Audition, 0);
    EXPECT_EQ(RefusalOfDraw(Audition), ApiStatusCode::LimitExceed);
    EXPECT_EQ(Stock(1), 100'000);
    const auto results = Run(service().GetAuditionCardsAsync(Audition));
    ASSERT_EQ(results.size(), 3u);
    EXPECT_EQ(RefusalOf(service().SelectAuditionAsync(Audition, 3)), ApiStatusCode::ConditionNotSatisfied);
    const auto accepted = Run(service().SelectAuditionAsync(Audition, 1));
    ASSERT_EQ(accepted.DrawCards.size(), results[1].size());
    for (size_t i = 0; i < results[1].size(); ++i)
        EXPECT_EQ(accepted.DrawCards[i].CardId, results[1][i].CardId);
    EXPECT_EQ(Stock(1), 97'500);
    const auto count = Run(service().GetStatusAsync()).AuditionCounts.at(4);
    EXPECT_EQ(count.LimitCount, 1);
    EXPECT_EQ(count.AuditionCount, 0);
}

TEST_F(GachaTest, ARerolledDrawGivesOnlyTheLastCards) {
    // The second draw replaces the cards of the first. Deciding takes the 2500, hands over the
    // last cards and uses up the draw, so that neither a second decision nor another draw is
    // possible.
    Draw(Reroll);
    const auto last = Draw(Reroll);
    EXPECT_EQ(Stock(1), 100'000);
    const auto decided = Run(service().DecideRerollableGachaAsync(Reroll));
    for (size_t i = 0; i < last.DrawCards.size(); ++i)
        EXPECT_EQ(decided.DrawCards.at(i).CardId, last.DrawCards[i].CardId);
    EXPECT_EQ(Stock(1), 97'500);
    EXPECT_EQ(RefusalOf(service().DecideRerollableGachaAsync(Reroll)), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(RefusalOfDraw(Reroll), ApiStatusCode::LimitExceed);
}

TEST_F(GachaTest, RequestedCardsComeUntilOneIsHit) {
    EXPECT_EQ(RefusalOfDraw(Request), ApiStatusCode::ConditionNotSatisfied);
    const auto request = [this](std::vector<int> ids) {
        return StatusOf(service().UpdateRemasterGachaPickedCardsAsync(7, std::move(ids)));
    };
    // A request takes four different cards from those that can be chosen, and 0 is the status of
    // success.
    EXPECT_NE(request({70001, 60002, 30002}), 0) << "too few";
    EXPECT_NE(request({70001, 70001, 30002, 60002}), 0) << "one twice";
    EXPECT_NE(request({70001, 40001, 30002, 60002}), 0) << "one that cannot be chosen";
    EXPECT_EQ(request({70001, 60002, 30002, 10002}), 0);
    GachaResponse answer;
    for (int i = 0; i < 30 && !answer.IsHitPickupMember; ++i)
        answer = Draw(Request);
    EXPECT_TRUE(answer.IsHitPickupMember);
    EXPECT_THAT(answer.RemasterGachaStatus, testing::ElementsAre(70001, 60002, 30002, 10002)) << "to mark the card";
    // The hit clears the request, although its answer still lists the four cards, so a new choice
    // is needed before the next draw.
    EXPECT_EQ(RefusalOfDraw(Request), ApiStatusCode::ConditionNotSatisfied);
}

TEST_F(GachaTest, AFestivalTurnsTheWheelThatItsQuestionNames) {
    for (int i = 0; i < 6; ++i) {
        // The gauge is read before the draw, because its old value decides the wheel. Each draw
        // adds 10, and 50 wraps to 0: from 40 the new value is (40 + 10) % 50 = 0. Six draws
        // therefore pass through a whole cycle, wherever the gauge starts.
        const auto gauges = Run(service().GetStatusAsync()).FesGachaGaugeAmounts;
        const int gauge = gauges.contains(6) ? gauges.at(6) : 0;
        const auto answer = Draw(Festival);
        const auto trigger = FesGachaBuffTriggerMaster::GetNextTrigger(*GachaMaster::Get(6), gauge);
        ASSERT_TRUE(trigger);
        EXPECT_EQ(answer.FesTriggerId, trigger->Id);
        EXPECT_EQ(std::ranges::count(trigger->LotteryIds, answer.FesLotteryId), 1);
        EXPECT_EQ(answer.FesGachaGaugeAmount, (gauge + 10) % 50);
    }
}

TEST_F(GachaTest, ANewLastCardDiffersFromTheOthers) {
    constexpr int NewLastCard = 8; // half of the last wheel
    int prizes = 0;
    for (int i = 0; i < 30; ++i) {
        // A gauge of 40 leads to the last wheel each time. With the cards removed, a duplicate can
        // come from the same draw alone, so the status NewCard proves that the last card differs
        // from the others.
        server->EditPlayer(1, [](Player& player) {
            player.data.Inventory.Cards.clear();
            player.State<Gachas>().fesGauges[6] = 40;
        });
        const auto answer = Draw(Festival);
        if (answer.FesLotteryId != NewLastCard)
            continue;
        ++prizes;
        EXPECT_EQ(answer.DrawCards.back().Status, GachaCardStatus::NewCard);
    }
    EXPECT_GT(prizes, 0);
}

TEST_F(GachaTest, StepsCollectEffectsForTheLastOne) {
    // Begins with the effects of steps taken earlier, and each further step adds its own at the
    // end. The last step, 35, adds none and reports 0.
    std::vector<int> won = Run(service().GetStatusAsync()).RouletteIds.at(3);
    for (int step : {33, 34})
        won.push_back(Draw(step).RouletteId);
    EXPECT_EQ(Run(service().GetStatusAsync()).RouletteIds.at(3), won);
    EXPECT_TRUE(Run(service().DetailRateAsync(3, true)).RateTabs[0].IsAppliedRouletteEffects);
    EXPECT_EQ(Draw(35).RouletteId, 0);
}

using GachaResetTest = ServerTest;

TEST_F(GachaResetTest, StepsThatBeginAnewHaveNoEffectsYet) {
    Fill<GachaDrawMaster>(R"([{"Id": 1, "GachaId": 3, "RouletteTargetIds": [1], "IsResetLimitEveryday": true}])");
    CreateUser();
    server->EditPlayer(1, [](Player& player) {
        // The effect is written by hand and followed by the event of a new day, since the limit of
        // this draw is reset daily. The effects go together with the limit, and no entry is left
        // for the gacha.
        player.State<Gachas>().rouletteIds[3] = {1};
        player.Emit(DayBegan{player.Today()});
        EXPECT_TRUE(player.State<Gachas>().rouletteIds.empty());
    });
}

TEST_F(GachaTest, EnoughDrawsEarnBonusesToChooseFrom) {
    const auto answer = Draw(Bonus);
    ASSERT_TRUE(answer.SelectBonusCount);
    EXPECT_EQ(answer.SelectBonusCount->DrawCount, 50);
    EXPECT_GT(answer.RandomBonusId, 0);
    EXPECT_THAT(answer.ReceivedExtraBonusDetailIds, testing::ElementsAre(2));
    // Item 2110001 is accepted further down with no card named. Together with card 70001 it is
    // refused, and so is item 1.
    EXPECT_EQ(RefusalOf(service().SelectBonusAsync(9, 70001, 2110001)), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(RefusalOf(service().SelectBonusAsync(9, {}, 1)), ApiStatusCode::ConditionNotSatisfied);
    const int shells = Stock(9902);
    const auto chosen = Run(service().SelectBonusAsync(9, {}, 2110001));
    EXPECT_EQ(chosen.SelectBonusCount.DrawCount, 0);
    EXPECT_EQ(chosen.SelectGachaBonusCounts, 1);
    EXPECT_EQ(Stock(9902), shells + 300);
    EXPECT_EQ(RefusalOf(service().SelectBonusAsync(9, {}, 2110001)), ApiStatusCode::ConditionNotSatisfied);
}

TEST_F(GachaTest, PlayersHearOfAFreeDrawUntilTheyMakeIt) {
    constexpr int Free = 11;
    Run(service().GetStatusAsync());
    EXPECT_EQ(client->latest.Notifications->at(NotificationType::FreeGacha), 1);
    Draw(Free);
    EXPECT_EQ(client->latest.Notifications->at(NotificationType::FreeGacha), 0);
}

TEST_F(GachaTest, SharingGivesBackOnce) {
    const int64_t log = Draw(Eleven).LogId;
    const auto first = Run(service().CashBackAndResultAsync(log));
    EXPECT_TRUE(first.IsSuccess);
    EXPECT_EQ(first.CashBackAmount, 250);
    // Sharing the same draw again is answered without success, but not refused. A single draw,
    // which gives nothing back, is refused.
    EXPECT_FALSE(Run(service().CashBackAndResultAsync(log)).IsSuccess);
    EXPECT_EQ(RefusalOf(service().CashBackAndResultAsync(Draw(Single).LogId)), ApiStatusCode::ConditionNotSatisfied);
}

TEST_F(GachaTest, ABoxIsDrawnEmpty) {
    SetStock(2110101, 10'000);
    IBoxGachaService boxes{client};
    EXPECT_EQ(RefusalOf(boxes.DrawAsync(1, 1)), ApiStatusCode::ConditionNotSatisfied) << "no featured reward yet";
    Run(boxes.SetJackpotAsync(1, 902));
    EXPECT_EQ(RefusalOf(boxes.SetJackpotAsync(1, 903)), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(RefusalOf(boxes.DrawAsync(1, 62)), ApiStatusCode::ConditionNotSatisfied);
    // The box holds 60 rewards and the featured one, so 62 is one too many and 61 empties it, at a
    // price of 10 each.
    EXPECT_EQ(Run(boxes.DrawAsync(1, 61)).GotRewardIds.size(), 61u);
    EXPECT_EQ(Stock(2110101), 10'000 - 610);
    EXPECT_TRUE(Run(boxes.GetStatusAsync(1)).IsEmpty());
    EXPECT_EQ(Run(boxes.ShiftNextBoxAsync(1)).StepNumber, 2);
    EXPECT_EQ(RefusalOf(boxes.ShiftNextBoxAsync(1)), ApiStatusCode::ConditionNotSatisfied);
}

TEST_F(GachaTest, APrizeThatThePlayerCannotHoldGoesToThePresentBox) {
    constexpr int Tickets = 601;
    const auto countPresents = [&] {
        return std::ranges::count_if(Run(IPresentService{client}.GetAllPresentsAsync()).Presents,
                                     [](const auto& entry) { return entry.second.Reward.Id == Tickets; });
    };
    const auto before = countPresents();
    // At the maximum there is no room for a further ticket. Presents are counted by entry and not
    // by amount: the box adds 3, and the three tickets of the roulette prize add 1.
    SetStock(Tickets, StockMaster::Get(Tickets)->MaxAmount);
    SetStock(2110101, 10'000);
    IBoxGachaService boxes{client};
    Run(boxes.SetJackpotAsync(1, 902));
    Run(boxes.DrawAsync(1, 61));
    EXPECT_EQ(countPresents(), before + 3);

    server->EditPlayer(1, [](Player& player) {
        auto& state = player.State<Gachas>();
        // Together with the steps marked as taken, this opens step 35, which pays out the
        // collected prize.
        state.rouletteIds[3] = {4}; // three tickets
        for (const int step : {31, 32, 33, 34})
            state.drawCounts[step] = 1;
    });
    Draw(35);
    EXPECT_EQ(countPresents(), before + 4);
}

TEST_F(GachaTest, BoxesBeginAnewWhenTheirEventReturns) {
    SetStock(2110101, 10'000);
    IBoxGachaService boxes{client};
    Run(boxes.SetJackpotAsync(1, 902));
    Run(boxes.DrawAsync(1, 61));
    Run(boxes.ShiftNextBoxAsync(1));
    const auto begin = [this](DateTime start) {
        // Emits the event without moving the clock. The boxes begin anew when the cycle starts on
        // the event's start date, while a cycle that starts a day later leaves them at step 2.
        server->EditPlayer(1, [start](Player& player) { player.Emit(CycleBegan{start}); });
    };
    const DateTime start = EventMaster::Get(1)->StartDate;
    begin(start.AddDays(1));
    EXPECT_EQ(Run(boxes.GetStatusAsync(1)).StepNumber, 2) << "the event has not returned";
    begin(start);
    const auto box = Run(boxes.GetStatusAsync(1));
    EXPECT_EQ(box.StepNumber, 1);
    EXPECT_EQ(box.SelectedJackpotId, 0);
    // 60 and not 61, because no featured reward has been chosen for the new round.
    EXPECT_EQ(box.LeftCount(), 60);
}

} // namespace
