/*
 * Checks how voltage is spent, restored with items or diamonds, and regained with time. Each test
 * creates a player on a server whose clock it can set, then compares the answers with what is
 * stored. Voltage is kept as a value and a moment, so tests that move the clock depend on when the
 * last change was made. A new player has 10 voltage and gains one each minute.
 */
#include "localserver/game/Player.h"
#include "shared/services/ILiveService.h"
#include "tests/localserver/ServerTest.h"

using namespace LocalServer;

namespace {

using RecoveryTest = ServerTest;

TEST_F(RecoveryTest, SpentStocksAndVoltageStaySpent) {
    CreateUser();
    // One drink adds 15, from 10 to 25, and leaves one of the two.
    auto answer = Run(IUserService{client}.RecoveryVoltageAsync(StaminaCategory::Voltage, {{Drink, 1}}));
    EXPECT_EQ(answer.Stocks.at(Drink), 1);
    EXPECT_EQ(answer.Staminas.at(StaminaCategory::Voltage).LastModifiedValue, 25);
    EXPECT_EQ(client->latest.Stocks, (OrderedMap<int, int>{{Drink, 1}})) << "only what has changed";

    auto recover = [&](int id, int count) {
        return StatusOf(IUserService{client}.RecoveryVoltageAsync(StaminaCategory::Voltage, {{id, count}}));
    };
    EXPECT_EQ(recover(Drink, 2), int(ApiStatusCode::ValueNotEnough));
    // A negative count must be refused, or it would add drinks instead of spending them.
    EXPECT_EQ(recover(Drink, -1), int(ApiStatusCode::ConditionNotSatisfied));
    // With diamonds the client sends the price it expects, and the server compares it with that of
    // the next use: 0 for the first, 30 for the second. The refused repeat of 0 is not counted, so
    // the day ends at two.
    EXPECT_EQ(recover(Diamond, 0), 0) << "the first time of the day is free";
    EXPECT_EQ(recover(Diamond, 0), int(ApiStatusCode::TermsNotValid)) << "as with the price of another day";
    EXPECT_EQ(recover(Diamond, 30), 0);
    EXPECT_EQ(Run(IUserService{client}.GetTodayVoltageDiamondCountAsync(StaminaCategory::Voltage)), 2);

    Start();
    UserResponse user = GetUser();
    // Of 100 diamonds only the 30 of the second use are gone.
    EXPECT_EQ(user.Stocks(), (OrderedMap<int, int>{{Diamond, 70}, {Drink, 1}, {Ticket, 1}}));
    EXPECT_EQ(user.Staminas.at(StaminaCategory::Voltage).LastModifiedValue, 30);
}

TEST_F(RecoveryTest, WhatWouldRestoreNothingIsNotSpent) {
    CreateUser();
    const auto drink = [&] {
        return StatusOf(IUserService{client}.RecoveryVoltageAsync(StaminaCategory::Voltage, {{Drink, 1}}));
    };
    // At 29 a drink still helps. The one after it would not, so it is refused and stays in the
    // stock.
    server->EditPlayer(1, [](Player& player) { player.SetStamina(StaminaCategory::Voltage, 29); });
    EXPECT_EQ(drink(), 0);
    EXPECT_EQ(drink(), int(ApiStatusCode::LimitExceed));
    EXPECT_EQ(GetUser().Stocks().at(Drink), 1);
}

TEST_F(RecoveryTest, DiamondsRestoreOnlyWhatHasAPrice) {
    CreateUser();
    // Zero is the right price for a first use, so the refusal can only come from the unknown
    // category.
    EXPECT_EQ(StatusOf(IUserService{client}.RecoveryVoltageAsync(StaminaCategory(99), {{Diamond, 0}})),
              int(ApiStatusCode::ConditionNotSatisfied));
}

TEST_F(RecoveryTest, NothingStandsStillAfterADayWithTheClockAhead) {
    const DateTime today(2030, 1, 1);
    // The start leaves 7 voltage with a moment that lies a day ahead once the clock goes back.
    // Unless the login brings that moment back to the present, nothing would be regained for a
    // whole day. After 61 seconds one point has come in, and the 8 are there.
    server->GetClock().Set(today.AddDays(1));
    const std::string token = CreateUser().UserToken;
    Run(ILiveService{client}.StartSoloLiveAsync({{Chart}, 3, 1}));
    server->GetClock().Set(today);
    Run(ILoginService{client}.LoginAsync({}, token, ""));
    server->GetClock().Set(today.AddSeconds(61));
    EXPECT_TRUE(Run(IUserService{client}.CanSatisfyVoltageForLiveStartAsync(8, false)));
}

// The day turns at eight in the morning, not at midnight. A use at 8:06 still counts at 7:54 the
// next day and is forgotten at 8:06.
TEST_F(RecoveryTest, ItsDayIsThatOfTheGame) {
    CreateUser();
    server->GetClock().Set(DateTime(2030, 2, 1).AddHours(8.1));
    Run(IUserService{client}.RecoveryVoltageAsync(StaminaCategory::Voltage, {{Diamond, 0}}));
    for (auto [hours, count] : {std::pair(7.9, 1), {8.1, 0}}) {
        server->GetClock().Set(DateTime(2030, 2, 2).AddHours(hours));
        EXPECT_EQ(Run(IUserService{client}.GetTodayVoltageDiamondCountAsync(StaminaCategory::Voltage)), count);
    }
}

TEST_F(RecoveryTest, VoltageRecoversWhileItIsSpent) {
    const DateTime start(2030, 1, 1);
    server->GetClock().Set(start);
    CreateUser();
    auto spend = [&](int count) {
        auto answer = Run(ILiveService{client}.StartSoloLiveAsync({{Chart}, count, 1}));
        return answer.Staminas.at(StaminaCategory::Voltage).LastModifiedValue;
    };
    EXPECT_EQ(spend(3), 7);
    server->GetClock().Set(start.AddSeconds(90)); // a point and a half
    // 7 plus one and a half makes 8.5, and spending one leaves 7.5, shown as 7.
    EXPECT_EQ(spend(1), 7);
    // Only 35 seconds have passed since the last spend, but the 30 kept from before make 65,
    // enough for one point. Had the half been dropped, the answer would be 6.
    server->GetClock().Set(start.AddSeconds(125));
    EXPECT_EQ(spend(1), 7) << "the half point was not lost";
}

} // namespace
