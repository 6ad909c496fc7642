/*
 * Sends presents and parcels to an account, moves the server's clock and checks what the box shows
 * and what a claim adds to the stocks. A parcel is on its way until its day comes, and is then
 * claimed like a present. The tests emit both directly on the player but read and claim them
 * through the services.
 */
#include "localserver/features/presents/Deliveries.h"
#include "shared/services/IHomeService.h"
#include "shared/services/ILoginService.h"
#include "shared/services/IPresentService.h"
#include "tests/localserver/ServerTest.h"

using namespace LocalServer;

namespace {

using PresentsTest = ServerTest;

TEST_F(PresentsTest, AParcelThatDoesNotFitIsKeptFromTheDayOnWhichItArrives) {
    Fill<StockMaster>(R"([{"Id": 1, "Category": "Diamond", "MaxAmount": 100}, {"Id": 501}, {"Id": 601}])");
    CreateUser();
    server->EditPlayer(1, [](Player& player) {
        // The stock is at its maximum, so the 5 of the parcel do not fit when it arrives.
        player.data.Stocks()[Diamond] = 100;
        player.Emit(DeliveryOrdered{{{RewardCategory::Stock, Diamond, 5}}, "Parcel", player.now.AddDays(2)});
    });
    server->GetClock().Advance(TimeSpan::FromDays(60));
    EXPECT_TRUE(Run(IHomeService{client}.GetHomeDataAsync({})).DeliveryPresents.empty());
    // This is 89 days after the order but only 29 after the visit home. A present is out of its
    // term after 31 days, so the term cannot have run since day 2, when the parcel was due.
    server->GetClock().Advance(TimeSpan::FromDays(29));
    const auto waiting = Run(IPresentService{client}.GetAllPresentsAsync()).Presents;
    ASSERT_EQ(waiting.size(), 1u);
    // Makes room for the claim, which brings the stock from 0 to 5.
    server->EditPlayer(1, [](Player& player) { player.data.Stocks()[Diamond] = 0; });
    Run(IPresentService{client}.ClaimAsync({waiting.begin()->first}));
    EXPECT_EQ(GetUser().Stocks().at(Diamond), 5);
}

TEST_F(PresentsTest, APresentIsStillThereAfterTheClockWasAheadOfItsTerm) {
    CreateUser();
    server->EditPlayer(
        1, [](Player& player) { player.Emit(PresentSent{{{RewardCategory::Stock, Diamond, 5}}, "For your rank"}); });
    const auto count = [&] { return Run(IPresentService{client}.GetAllPresentsAsync()).Presents.size(); };
    const TimeSpan ahead = TimeSpan::FromDays(31);
    server->GetClock().Advance(ahead);
    // Reading the box may hide a present that is past its term but must not delete it, or it would
    // be missing after the clock has gone back.
    EXPECT_EQ(count(), 0);
    server->GetClock().Advance(-ahead);
    EXPECT_EQ(count(), 1);
}

TEST_F(PresentsTest, AParcelThatArrivesBeforeHomeIsOpenedIsCollectedLikeAPresent) {
    Fill<StockMaster>(R"([{"Id": 1, "Category": "Diamond"}])");
    CreateUser();
    server->EditPlayer(1, [](Player& player) {
        player.data.Stocks()[Diamond] = 0;
        player.Emit(PresentSent{{{RewardCategory::Stock, Diamond, 1}}, "Present"});
        player.Emit(DeliveryOrdered{{{RewardCategory::Stock, Diamond, 5}}, "Parcel", player.now.AddDays(2)});
    });
    const auto before = Run(IPresentService{client}.GetAllPresentsAsync());
    // The parcel is due now, but home was not opened. Claiming the other present must not bring
    // the parcel along: the stock is 1, not 6.
    server->GetClock().Advance(TimeSpan::FromDays(2));
    Run(IPresentService{client}.ClaimAsync({before.Presents.begin()->first}));
    EXPECT_EQ(GetUser().Stocks().at(Diamond), 1);
    EXPECT_TRUE(Run(IPresentService{client}.GetAllPresentsAsync()).Deliveries.empty());
    // The id that the parcel had on its way still works after its arrival: 1 + 5 = 6.
    Run(IPresentService{client}.ClaimAsync({before.Deliveries.front().Id}));
    EXPECT_EQ(GetUser().Stocks().at(Diamond), 6);
}

TEST_F(PresentsTest, APresentThatWasSentWhileTheClockWasAheadIsHereNow) {
    Fill<StockMaster>(R"([{"Id": 1, "Category": "Diamond"}])");
    // The token is kept for the login after the clock has gone back.
    const std::string token = Run(ILoginService{client}.CreateUserAndLoginAsync({}, "")).UserToken;
    const TimeSpan ahead = TimeSpan::FromDays(20);
    server->GetClock().Advance(ahead);
    server->EditPlayer(
        1, [](Player& player) { player.Emit(PresentSent{{{RewardCategory::Stock, Diamond, 5}}, "For your rank"}); });
    server->GetClock().Advance(-ahead);
    Run(ILoginService{client}.LoginAsync({}, token, ""));
    const auto presents = Run(IPresentService{client}.GetAllPresentsAsync()).Presents;
    ASSERT_EQ(presents.size(), 1u);
    // The present was sent 20 days ahead of this clock, yet its date must not lie in the future.
    EXPECT_LE(presents.begin()->second.CreatedAt, server->GetClock().Now());
}

} // namespace
