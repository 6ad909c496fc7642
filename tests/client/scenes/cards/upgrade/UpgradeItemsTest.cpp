/*
 * Checks how the item lists for card experience, skill experience and limit breaks value, sort and
 * recommend a player's stock. FillStocks sets up the stock table, a model is then built from owned
 * counts and a goal, and Ids and Used read its order and its selection back. The limit break test
 * also fills the cost tables and the player's own stock, because part of that cost is taken from
 * there and not from the counts given to the model.
 */
#include "client/scenes/cards/upgrade/LimitBreakItemModel.h"
#include "client/scenes/cards/upgrade/UpgradeItemModel.h"
#include "shared/masters/CardItemMasters.h"
#include "shared/masters/RarityMaster.h"
#include "tests/client/ui/WidgetTest.h"

namespace Zav {
namespace {

using testing::ElementsAre;
using testing::Pair;

/// Items for card 1, which has rarity 3 and character 1.
class UpgradeItemsTest : public WidgetTest {
  protected:
    static std::vector<int> Ids(const UseItemSelectModel& model) {
        std::vector<int> ids;
        for (const auto& item : model.ItemModels())
            ids.push_back(item->Master->Id);
        return ids;
    }
    static std::vector<std::pair<int, int>> Used(const UseItemSelectModel& model) {
        const auto used = model.GetUsedStocks();
        return {used.begin(), used.end()};
    }
    // Items 3 and 4 match the card by rarity and item 6 by character, while item 5 is made for
    // another rarity.
    static void FillStocks() {
        Tables::Fill<StockMaster>(R"([{"Id": 1, "Category": "Exp", "Exp": 100},
                                      {"Id": 2, "Category": "Exp", "Exp": 500},
                                      {"Id": 3, "Category": "Exp", "Exp": 4, "Rarity": 3},
                                      {"Id": 4, "Category": "Exp", "Exp": 20, "Rarity": 3},
                                      {"Id": 5, "Category": "Exp", "Exp": 10, "Rarity": 1},
                                      {"Id": 6, "Category": "Exp", "Exp": 1, "BuffCharacterId": 1},
                                      {"Id": 401, "Category": "LimitBreak", "Exp": 1},
                                      {"Id": 402, "Category": "LimitBreak", "Exp": 2000, "Rarity": 3},
                                      {"Id": 9, "Category": "Other"}])");
    }
};

TEST_F(UpgradeItemsTest, ItemsMadeForTheCardComeFirstAndCountManyTimes) {
    FillStocks();
    const auto card = CardMaster::Get(1);
    // Neither this order nor the order of the Ids is the expected one, so the result shows the
    // model's own sorting.
    const OrderedMap<int, int> all{{1, 9}, {2, 9}, {5, 9}, {6, 9}, {4, 9}, {3, 9}};
    const CardUpgradeItemSelectModel model(0, 100'000, all, *card);
    EXPECT_THAT(Ids(model), ElementsAre(3, 4, 6, 1, 2, 5));
    std::vector<int> effects;
    for (const auto& item : model.ItemModels())
        effects.push_back(item->EffectValue);
    // A match multiplies Exp by 25: 4 becomes 100, 20 becomes 500 and 1 becomes 25. Items 1, 2 and
    // 5 keep their plain Exp.
    EXPECT_THAT(effects, ElementsAre(100, 500, 25, 100, 500, 10));
    // For skills the same item counts five times: 4 * 5 = 20.
    EXPECT_EQ(SkillUpgradeItemModel(3, 1, *card).EffectValue, 20);
}

TEST_F(UpgradeItemsTest, RecommendationUsesSpecialItemsFirstAndWastesNothing) {
    FillStocks();
    const auto card = CardMaster::Get(1);
    // The card lacks 100. One item 3 fills that exactly, item 4 would bring 500, and item 1 fits
    // too but ranks behind the special items.
    CardUpgradeItemSelectModel nearlyDone(900, 1000, {{4, 2}, {3, 2}, {1, 5}}, *card);
    nearlyDone.SetRecommendedSelections();
    EXPECT_THAT(Used(nearlyDone), ElementsAre(Pair(3, 1)));

    CardUpgradeItemSelectModel mixed(0, 1000, {{5, 99}, {1, 99}, {3, 2}}, *card);
    mixed.SetRecommendedSelections();
    // Two of item 3 give 200 and eight of item 1 the other 800, so item 5 is not touched.
    EXPECT_THAT(Used(mixed), ElementsAre(Pair(3, 2), Pair(1, 8)));
    EXPECT_EQ(mixed.CurrentValue(), 1000);
}

TEST_F(UpgradeItemsTest, TheLastItemMayCarryBeyondTheMaximum) {
    FillStocks();
    CardUpgradeItemSelectModel model(0, 250, {{1, 99}}, *CardMaster::Get(1));
    // Two items leave 50 open, so a third is allowed: 250 / 100, rounded up.
    EXPECT_EQ(model.ItemModels()[0]->MaxUsableNum, 3);
    model.SetUsingNum(0, 3);
    // Three items are worth 300, but the value stops at the goal.
    EXPECT_EQ(model.CurrentValue(), 250);
    EXPECT_EQ(model.ItemModels()[0]->MaxUsableNum, 3);
}

TEST_F(UpgradeItemsTest, LimitBreaksAreRecommendedStepByStep) {
    FillStocks();
    Tables::Fill<RarityMaster>(R"([{"Id": 3, "Value": 3000, "StarCount": 3, "LimitBreakBonuses": [1, 1, 1]}])");
    Tables::Fill<LimitBreakItemMaster>(R"([
        {"Id": 1, "RarityId": 3, "AttributeId": 1, "LimitBreakCount": 1, "StockId": 401, "Amount": 10},
        {"Id": 2, "RarityId": 3, "AttributeId": 1, "LimitBreakCount": 1, "StockId": 9, "Amount": 1},
        {"Id": 3, "RarityId": 3, "AttributeId": 1, "LimitBreakCount": 2, "StockId": 401, "Amount": 15},
        {"Id": 4, "RarityId": 3, "AttributeId": 1, "LimitBreakCount": 2, "StockId": 9, "Amount": 1},
        {"Id": 5, "RarityId": 3, "AttributeId": 1, "LimitBreakCount": 3, "StockId": 401, "Amount": 20},
        {"Id": 6, "RarityId": 3, "AttributeId": 1, "LimitBreakCount": 3, "StockId": 9, "Amount": 1}])");
    // The steps cost 10, 15 and 20 crystals, so the reachable totals are 10, 25 and 45. Item 9 is
    // read from the player's stock, which each call sets anew.
    const auto recommend = [](int crystals, int others) {
        Player::Edit().Stocks()[9] = others;
        LimitBreakItemSelectModel model(Player::Data()->Cards().at(1), 45, {{401, crystals}});
        model.SetRecommendedSelections();
        return model.CurrentValue();
    };
    EXPECT_EQ(recommend(9, 3), 0);
    EXPECT_EQ(recommend(10, 3), 10);
    // One crystal is missing for the third step, so the 19 beyond 25 stay unused.
    EXPECT_EQ(recommend(44, 3), 25);
    EXPECT_EQ(recommend(99, 3), 45);
    EXPECT_EQ(recommend(99, 2), 25) << "the other items are short";
    EXPECT_EQ(recommend(99, 0), 0);
}

TEST_F(UpgradeItemsTest, LargeStocksDoNotOverflow) {
    FillStocks();
    const LimitBreakItemSelectModel model(Player::Data()->Cards().at(1), 45, {{402, 2'000'000}, {401, 0}});
    // 2,000,000 * 2000 exceeds 2,147,483,647, the largest 32-bit int, so the sum needs a wider
    // type.
    EXPECT_EQ(model.GetOwnedValue(), 4'000'000'000);
    EXPECT_THAT(Ids(model), ElementsAre(402, 401));
}

} // namespace
} // namespace Zav
