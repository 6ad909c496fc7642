/*
 * Buys and levels up one club item and chooses its effect, checking both the answers and the
 * stored user. The constructor fixes the starting point, without the item and with a known number
 * of coins, so that the expected sums do not depend on what a sample player owns.
 */
#include "shared/masters/ClubItemMaster.h"
#include "shared/services/IClubService.h"
#include "tests/localserver/SampleServerTest.h"

using namespace LocalServer;

namespace {

constexpr int ItemId = 2320001;
constexpr int Coins = 9901;

class ClubItemsTest : public SampleServerTest {
  protected:
    ClubItemsTest() {
        CreateUser();
        server->EditPlayer(1, [](Player& player) {
            player.data.ClubItems().erase(ItemId);
            player.data.Stocks()[Coins] = 1800;
        });
    }
    IClubService service() { return IClubService{client}; }
};

TEST_F(ClubItemsTest, EachLevelCostsWhatItsRowSays) {
    EXPECT_EQ(Run(service().BuyItemAsync(ItemId)).Item->Level, 1);
    const auto second = Run(service().BuyItemAsync(ItemId));
    EXPECT_EQ(second.Item->Level, 2);
    // Two levels cost 1,500 of the 1,800 coins together. The 300 left do not pay for a third, and
    // that refusal must change neither level nor coins.
    EXPECT_EQ(second.Stocks.at(Coins), 300);
    EXPECT_EQ(RefusalOf(service().BuyItemAsync(ItemId)), ApiStatusCode::ValueNotEnough);
    EXPECT_EQ(GetUser().ClubItems().at(ItemId)->Level, 2);
    EXPECT_EQ(GetUser().Stocks()[Coins], 300);
}

TEST_F(ClubItemsTest, EffectsComeWithLevels) {
    EXPECT_NE(StatusOf(service().SetEffectTypeAsync(ItemId, 0)), 0) << "not owned";
    server->EditPlayer(1, [](Player& player) {
        player.data.ClubItems()[ItemId] = std::make_shared<ClubItem>(ClubItem{.Id = ItemId, .Level = 5});
    });
    Run(service().SetEffectTypeAsync(ItemId, 1));
    EXPECT_EQ(GetUser().ClubItems().at(ItemId)->EffectIndex, 1);
    // These are the nearest indexes outside the range: at level 5, index 1 was accepted above.
    for (int index : {-1, 2})
        EXPECT_EQ(RefusalOf(service().SetEffectTypeAsync(ItemId, index)), ApiStatusCode::ConditionNotSatisfied);
}

} // namespace
