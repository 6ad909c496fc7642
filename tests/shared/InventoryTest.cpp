#include "shared/player/Inventory.h"

#include "shared/masters/CardMaster.h"
#include "shared/masters/ClubItemMaster.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/masters/HonorMaster.h"
#include "shared/masters/MissionMasters.h"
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
    const auto card = held.Cards[3] = std::make_shared<Card>();
    changes.Stocks = {{1, 40}, {3, 1}};
    changes.Musics = {8};
    changes.AudioDramas = {1};
    changes.Cards[3] = std::make_shared<Card>(Card{.StackCount = 2});
    changes.ConvertedRewards = {{{RewardCategory::Card, 3, 1}, {{RewardCategory::Stock, 3, 1}}}};
    held.Merge(changes);
    EXPECT_THAT(held.Stocks, ElementsAre(Pair(1, 40), Pair(2, 5), Pair(3, 1)));
    EXPECT_THAT(held.Musics, ElementsAre(7, 8));
    EXPECT_THAT(held.AudioDramas, ElementsAre(1));
    EXPECT_EQ(held.Cards[3], card) << "screens hold the player's card";
    EXPECT_EQ(card->StackCount, 2);
    EXPECT_TRUE(held.ConvertedRewards.empty());
}

TEST_F(InventoryTest, OtherStocksAreSpentInPlaceOfOne) {
    Fill<StockMaster>(R"([{"Id": 5}, {"Id": 6}, {"Id": 7}])");
    Fill<NextConsumeStockMaster>(R"([{"StockId": 5, "NextStockIds": [7, 8, 6]}])"); // 8 was removed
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

TEST_F(InventoryTest, PaidDiamondsOfAllKindsCountTogether) {
    Fill<StockMaster>(R"([{"Id": 1}, {"Id": 2}, {"Id": 3}])");
    Fill<NextConsumeStockMaster>(R"([{"StockId": 1, "NextStockIds": [3]}, {"StockId": 2, "NextStockIds": [3]}])");
    Inventory held;
    held.Stocks = {{1, 1}, {2, 10}, {3, 100}, {9, 1000}};
    EXPECT_EQ(StockMaster::Get(1)->GetStockNumOnConsume(held), 101);
    EXPECT_EQ(StockMaster::Get(2)->GetStockNumOnConsume(held), 1110);
}

TEST_F(InventoryTest, RewardsAreNamedByTheirKind) {
    Fill<StockMaster>(R"([{"Id": 1, "Name": "Diamond"}, {"Id": 2, "Name": "Coin"}])");
    Fill<CharacterMaster>(R"([{"Id": 7, "FullName": "Ada Reed", "FirstName": "Ada"}])");
    Fill<CardMaster>(R"([{"Id": 1, "CardName": "Tide", "CharacterId": 7}])");
    Fill<ClubItemSpotMaster>(R"([{"Id": 3, "Name": "Floor"}])");
    Fill<ClubItemMaster>(R"([{"Id": 1, "Name": "Rug", "SpotId": 3}])");
    Fill<HonorMaster>(R"([{"Id": 1, "Name": "Owl"}])");
    Fill<EpisodeMaster>(
        R"([{"Category": "Unit", "Id": 1, "Title": "One"}, {"Category": "Map", "Id": 1, "Title": "Pier"}])");
    Fill<CharacterMissionMaster>(R"([{"Id": 1, "CharacterId": 7}])");
    using Kind = RewardCategory;
    const std::pair<Reward, const char*> cases[] = {
        {{Kind::Stock, 1, 1}, "Diamond"},
        {{Kind::Stock, 1, 2, true}, "Free Diamondsx2"},
        {{Kind::Stock, 2, 500, true}, "Coinx500"},
        {{Kind::Card, 1}, "[Tide]Ada Reed"},
        {{Kind::ClubItem, 1}, "[Floor]Rug"},
        {{Kind::Honor, 1}, "Title Owl"},
        {{Kind::Episode, 1, 1, false, EpisodeCategory::Map}, "Pier"},
        {{Kind::DigRankLevel, 1}, "Ada Dig Rank"},
        {{Kind(99)}, "Mysterious Reward"},
    };
    for (auto& [reward, name] : cases)
        EXPECT_EQ(reward.NameAndNum(), name);
}

TEST_F(InventoryTest, NoBlankBeginsTheLineBehindAPrefix) {
    for (const char* name : {"[Tide]Ada Reed", "[Tide] Ada Reed"})
        EXPECT_EQ(BreakBehindPrefix(name), "[Tide]\nAda Reed");
}

} // namespace
