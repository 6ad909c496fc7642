#include "shared/player/Inventory.h"

#include "shared/masters/NextConsumeStockMaster.h"
#include "shared/masters/StockMaster.h"
#include "shared/player/UserResponse.h"
#include "tests/shared/TableTest.h"

using namespace Shared;
using testing::ElementsAre;
using testing::Pair;

namespace {

class InventoryTest : public TableTest {};

TEST_F(InventoryTest, ChangesReplaceAmountsAndExtendSets) {
    Inventory held, changes;
    held.Stocks = {{1, 100}, {2, 5}};
    held.Musics = {7};
    held.Cards[3] = std::make_shared<Card>();
    changes.Stocks = {{1, 40}, {3, 1}};
    changes.Musics = {8};
    changes.AudioDramas = {1};
    changes.Cards[3] = std::make_shared<Card>();
    changes.ConvertedRewards = {{{RewardCategory::Card, 3, 1}, {{RewardCategory::Stock, 3, 1}}}};
    held.Merge(changes);
    EXPECT_THAT(held.Stocks, ElementsAre(Pair(1, 40), Pair(2, 5), Pair(3, 1)));
    EXPECT_THAT(held.Musics, ElementsAre(7, 8));
    EXPECT_THAT(held.AudioDramas, ElementsAre(1));
    EXPECT_EQ(held.Cards[3], changes.Cards[3]);
    EXPECT_TRUE(held.ConvertedRewards.empty());
}

TEST_F(InventoryTest, OtherStocksAreSpentInPlaceOfOne) {
    Fill<StockMaster>(R"([{"Id": 5}, {"Id": 6}, {"Id": 7}])");
    Fill<NextConsumeStockMaster>(R"([{"StockId": 5, "NextStockIds": [7, 6]}])");
    Inventory held;
    held.Stocks = {{6, 2}};
    auto five = StockMaster::Get(5), six = StockMaster::Get(6), seven = StockMaster::Get(7);
    EXPECT_THAT(held.FindConsumableAllStock(5, false), ElementsAre(Pair(five, 0), Pair(six, 2)));
    EXPECT_THAT(held.FindConsumableAllStock(5, true), ElementsAre(Pair(five, 0), Pair(seven, 0), Pair(six, 2)));
    EXPECT_THAT(held.FindConsumableAllStock(6, true), ElementsAre(Pair(six, 2)));
    EXPECT_THAT(held.FindConsumableAllStock(9, true), ElementsAre(Pair(nullptr, 0)));
}

TEST_F(InventoryTest, TheClubIsMadeOfWhatThePlayerHas) {
    UserResponse player;
    auto item = player.ClubItems()[70] = std::make_shared<ClubItem>();
    player.ClubDecks[1].ItemIds = {{11, 70}, {12, 71}};
    player.ClubDecks[2];
    player.ClubVisualDeckId = 2;
    player.ClubFormationId = 1;
    EXPECT_TRUE(player.GetClub().Items.empty());
    EXPECT_EQ(player.GetClub().FormationId, 1);
    EXPECT_THAT(player.GetClub(1).Items, ElementsAre(Pair(11, item)));
    EXPECT_THROW(player.GetClub(3), Error);
}

} // namespace
