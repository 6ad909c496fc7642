#include "shared/masters/CardExpMaster.h"
#include "shared/masters/CardMaster.h"
#include "shared/player/CardGrowth.h"
#include "shared/services/ICardService.h"
#include "tests/localserver/SampleServerTest.h"

using namespace LocalServer;

namespace {

constexpr int CardId = 10001, Note = 101, Score = 103, Oil = 301, Crystal = 401, Coins = 9901;

class CardUpgradesTest : public SampleServerTest {
  protected:
    CardUpgradesTest() {
        server->SetVeteran(true);
        CreateUser();
        server->EditPlayer(1, [](Player& player) {
            Card& card = *(player.data.Cards()[CardId] = Card::CreateMinimumCard(CardId, CardIllustType::Normal));
            card.AcquisitionDate = player.now;
        });
    }
    Card Owned() { return *GetUser().Cards().at(CardId); }
    int Stock(int id) { return GetUser().Stocks()[id]; }
    ICardService service() { return ICardService{client}; }
};

TEST_F(CardUpgradesTest, ExperienceEndsAtTheHighestLevel) {
    const int notes = Stock(Note);
    EXPECT_EQ(Run(service().UpgradeCardAsync(CardId, {{Note, 3}})).Card->Level.Exp, 300);
    EXPECT_EQ(Stock(Note), notes - 3);
    const auto answer = Run(service().UpgradeCardAsync(CardId, {{Score, 100}}));
    EXPECT_EQ(answer.Card->Level.Value, Owned().MaxLevel());
    EXPECT_EQ(answer.Card->Level.Exp, CardExpMaster::Get(Owned().MaxLevel())->TotalExp);
    EXPECT_EQ(answer.Stocks.at(Score), Stock(Score));
    EXPECT_EQ(RefusalOf(service().UpgradeCardAsync(CardId, {{Note, 1}})), ApiStatusCode::ConditionNotSatisfied);
}

TEST_F(CardUpgradesTest, NonsenseIsRefusedAndCostsNothing) {
    const auto before = GetUser().Stocks();
    for (const OrderedMap<int, int>& items : std::initializer_list<OrderedMap<int, int>>{
             {}, {{Note, 0}}, {{Note, -5}}, {{Coins, 10}}, {{Note, 1}, {Crystal, 1}}, {{Note, 1'000'000}}})
        EXPECT_NE(StatusOf(service().UpgradeCardAsync(CardId, items)), 0);
    EXPECT_NE(StatusOf(service().LimitBreakAsync(CardId, {{Oil, 99}})), 0) << "oil for cards of another rarity";
    EXPECT_NE(StatusOf(service().LimitBreakAsync(CardId, {{Crystal, 1}})), 0) << "too few";
    EXPECT_EQ(ToMessagePack(GetUser().Stocks()), ToMessagePack(before));
}

TEST_F(CardUpgradesTest, AnExactChoiceBreaksAsManyLimitsAsItPaysFor) {
    const auto master = CardMaster::Get(CardId);
    const auto cost = GetLimitBreakCost(*master, 1, 2);
    const int coins = Stock(Coins);
    const auto answer = Run(service().LimitBreakAsync(CardId, {{Crystal, int(cost.CrystalValue)}}));
    EXPECT_EQ(answer.Card->LimitBreakCount, 2);
    EXPECT_EQ(answer.Card->IllustType, CardIllustType::LimitBreak);
    EXPECT_EQ(Stock(Coins), coins - cost.OtherStocks.at(Coins));
    EXPECT_EQ(answer.Stocks.at(Coins), Stock(Coins));
}

} // namespace
