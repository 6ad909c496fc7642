#include "localserver/features/presents/Deliveries.h"
#include "shared/services/IHomeService.h"
#include "shared/services/IPresentService.h"
#include "tests/localserver/ServerTest.h"

using namespace LocalServer;

namespace {

using PresentsTest = ServerTest;

TEST_F(PresentsTest, AParcelThatDoesNotFitIsKeptFromTheDayOnWhichItArrives) {
    Fill<StockMaster>(R"([{"Id": 1, "Category": "Diamond", "MaxAmount": 100}, {"Id": 501}, {"Id": 601}])");
    CreateUser();
    server->EditPlayer(1, [](Player& player) {
        player.data.Stocks()[Diamond] = 100;
        player.Emit(DeliveryOrdered{{{RewardCategory::Stock, Diamond, 5}}, "Parcel", player.now.AddDays(2)});
    });
    server->GetClock().Advance(TimeSpan::FromDays(60));
    EXPECT_TRUE(Run(IHomeService{client}.GetHomeDataAsync({})).DeliveryPresents.empty());
    server->GetClock().Advance(TimeSpan::FromDays(29));
    const auto waiting = Run(IPresentService{client}.GetAllPresentsAsync()).Presents;
    ASSERT_EQ(waiting.size(), 1u);
    server->EditPlayer(1, [](Player& player) { player.data.Stocks()[Diamond] = 0; });
    Run(IPresentService{client}.ClaimAsync({waiting.begin()->first}));
    EXPECT_EQ(GetUser().Stocks().at(Diamond), 5);
}

} // namespace
