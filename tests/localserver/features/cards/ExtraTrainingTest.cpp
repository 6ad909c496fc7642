/*
 * Raising a card's `StackCount` step by step is tested here, along with what each step costs. A
 * step takes a spare copy if there is one, or else strings chosen by the caller, and a step listed
 * in `CardStackItemMaster` takes further items by itself. The fixture gives just enough for each
 * case, so the tests can follow the remaining amounts.
 */
#include "localserver/game/Player.h"
#include "shared/masters/CardItemMasters.h"
#include "shared/services/ICardService.h"
#include "tests/localserver/ServerTest.h"

using namespace LocalServer;
using testing::Pair;
using testing::UnorderedElementsAre;

namespace {

/// The player has card 11 with one spare copy, 10 strings that replace a copy at 5 each, and 3 picks, of which the
/// second step takes 2.
class ExtraTrainingTest : public ServerTest {
  protected:
    static constexpr int String = 801, Pick = 802;

    ExtraTrainingTest() {
        Fill<RarityMaster>(R"([{"Id": 1, "MaxLevels": [10], "CardStackBonuses": [1, 1, 1]}])");
        Fill<StockMaster>(R"([{"Id": 801, "Category": "CardStack", "Rarity": 1, "ConsumeAmount": 5}, {"Id": 802}])");
        Fill<CardStackItemMaster>(R"([{"Id": 1, "StackCount": 2, "StockId": 802, "Amount": 2}])");
        // Card 12 lacks the flag for common stock, so strings cannot stand in for a copy of it.
        Fill<CardMaster>(
            R"([{"Id": 11, "CharacterId": 7, "RarityId": 1, "CanUseCommonCardStackStock": true},
                {"Id": 12, "CharacterId": 7, "RarityId": 1}])");
        CreateUser();
        server->EditPlayer(1, [](Player& player) {
            player.data.DuplicateCards()[11] = 1;
            player.data.Stocks()[String] = 10;
            player.data.Stocks()[Pick] = 3;
        });
    }

    auto Stack(int cardId, OrderedMap<int, int> stocks) { return ICardService{client}.StackAsync(cardId, stocks); }
};

TEST_F(ExtraTrainingTest, ASpareCopyPaysBeforeTheStock) {
    const auto first = Run(Stack(11, {}));
    EXPECT_EQ(first.Card->StackCount, 1);
    // The answer holds what remains, so a used-up copy is reported as 0 and not left out.
    EXPECT_THAT(first.DuplicateCards, UnorderedElementsAre(Pair(11, 0)));
    EXPECT_TRUE(first.Stocks.empty());

    const auto second = Run(Stack(11, {{String, 5}}));
    EXPECT_EQ(second.Card->StackCount, 2);
    // 10 - 5 strings and 3 - 2 picks remain; the picks are taken although the caller names only
    // the strings.
    EXPECT_THAT(second.Stocks, UnorderedElementsAre(Pair(String, 5), Pair(Pick, 1)));
}

TEST_F(ExtraTrainingTest, RefusedStepsCostNothing) {
    constexpr auto Refused = ApiStatusCode::ConditionNotSatisfied;
    EXPECT_EQ(RefusalOf(Stack(12, {{String, 5}})), Refused) << "the stock does not replace a copy of this card";
    EXPECT_EQ(RefusalOf(Stack(11, {{String, 5}})), Refused) << "there is a spare copy";
    Run(Stack(11, {}));
    EXPECT_EQ(RefusalOf(Stack(11, {})), Refused) << "the copy is used up";
    EXPECT_EQ(RefusalOf(Stack(11, {{String, 1}})), Refused) << "too cheap";
    Run(Stack(11, {{String, 5}}));
    // The second step left one pick. With 3 again, the last check of this test shows that the
    // third step takes none.
    server->EditPlayer(1, [](Player& player) { player.data.Stocks()[Pick] = 3; });
    Run(Stack(11, {{String, 5}}));
    EXPECT_EQ(RefusalOf(Stack(11, {{String, 5}})), Refused) << "fully trained";

    const auto user = GetUser();
    EXPECT_EQ(user.Inventory.Cards.at(11)->StackCount, 3);
    // Two paid steps used 2 x 5 strings, so the refusals in between took nothing.
    EXPECT_EQ(user.Inventory.Stocks.at(String), 0);
    EXPECT_EQ(user.Inventory.Stocks.at(Pick), 3);
}

} // namespace
