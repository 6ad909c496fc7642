#include "shared/outgame/ExchangeRules.h"

#include "shared/masters/CardMaster.h"
#include "shared/masters/ClothMaster.h"
#include "shared/masters/NextConsumeStockMaster.h"
#include "shared/masters/StockMaster.h"
#include "shared/player/UserResponse.h"
#include "tests/shared/TableTest.h"

using namespace Shared;

namespace {

class ExchangeRulesTest : public TableTest {
  protected:
    ExchangeRulesTest() {
        Fill<RarityMaster>(R"([{"Id": 1, "CardStackBonuses": [1, 2, 3, 4, 5]}])");
        Fill<CardMaster>(R"([{"Id": 11, "RarityId": 1}, {"Id": 12, "RarityId": 1}])");
        auto card = std::make_shared<Card>();
        card->Id = 12;
        card->StackCount = 2;
        player.Inventory.Cards[12] = card;
        player.Inventory.DuplicateCards[12] = 1;
        player.Inventory.LiveSEPacks = {3};
    }
    UserResponse player;
};

TEST_F(ExchangeRulesTest, AnOfferIsLimitedByItsRowAndByWhatThePlayerCanHold) {
    struct Case {
        RewardCategory category;
        int id, limit, taken, remaining;
    };
    using enum RewardCategory;
    for (const Case& c : {Case{Stock, 1, 0, 99, INT_MAX}, Case{Stock, 1, 5, 2, 3}, Case{Stock, 1, 5, 7, -2},
                          Case{LiveSEPack, 3, 0, 0, 0}, Case{LiveSEPack, 4, 0, 0, INT_MAX}, Case{Card, 11, 0, 0, 6},
                          Case{Card, 11, 2, 0, 2}, Case{Card, 12, 0, 0, 2}}) {
        ExchangeItemMaster offer;
        offer.RewardCategory = c.category;
        offer.RewardId = c.id;
        offer.ExchangeCount = c.limit;
        EXPECT_EQ(GetRemainingCount(offer, c.taken, player), c.remaining) << ToText(c.category) << " " << c.id;
    }
}

TEST_F(ExchangeRulesTest, ACostumeIsLockedWhileItsCardIsMissing) {
    Fill<ClothMaster>(R"([{"Id": 1, "SourceCardId": 11}, {"Id": 2, "SourceCardId": 12}, {"Id": 3, "SourceCardId": 99},
                          {"Id": 4}])");
    ExchangeItemMaster offer;
    offer.RewardCategory = RewardCategory::Cloth;
    for (const auto& [clothId, cardId] : {std::pair(1, 11), {2, 0}, {3, 0}, {4, 0}}) {
        offer.RewardId = clothId;
        const auto card = GetConditionCard(offer, player);
        EXPECT_EQ(card ? card->Id : 0, cardId) << clothId;
    }
}

TEST_F(ExchangeRulesTest, SubstitutesPayForWhatIsMissing) {
    Fill<StockMaster>(R"([{"Id": 1}, {"Id": 2}, {"Id": 601}])");
    Fill<NextConsumeStockMaster>(R"([{"StockId": 1, "NextStockIds": [2]}])");
    player.Inventory.Stocks = {{1, 2}, {2, 30}, {601, 9}};
    const auto spent = GetSpentStocks({{1, 5}, {601, 1}}, 2, player.Inventory);
    EXPECT_EQ(spent.at(1), 2);
    EXPECT_EQ(spent.at(2), 8);
    EXPECT_EQ(spent.at(601), 2);
}

} // namespace
