/*
 * Leveling and limit breaks of a single card are tested here against the sample data. The fixture
 * creates a veteran and puts a fresh card in place, and the tests then spend the items that the
 * account already owns. They compare the answer of a call with the state read back from the
 * server, which must agree, and check that a refused call changes nothing. `EditPlayer` sets up
 * states that would take long to reach by play.
 */
#include "shared/masters/CardExpMaster.h"
#include "shared/masters/CardMaster.h"
#include "shared/player/CardGrowth.h"
#include "shared/services/ICardService.h"
#include "shared/services/IPresentService.h"
#include "tests/localserver/SampleServerTest.h"

using namespace LocalServer;

namespace {

constexpr int CardId = 10001, Note = 101, Score = 103, Oil = 301, Crystal = 401, Coins = 9901;

class CardUpgradesTest : public SampleServerTest {
  protected:
    CardUpgradesTest() {
        server->SetVeteran(true);
        token = CreateUser().UserToken;
        server->EditPlayer(1, [](Player& player) {
            // The card is replaced by a minimal one, so each test starts from the same level and
            // limit breaks whatever the veteran already had.
            Card& card = *(player.data.Cards()[CardId] = Card::CreateMinimumCard(CardId, CardIllustType::Normal));
            card.AcquisitionDate = player.now;
        });
    }
    Card Owned() { return *GetUser().Cards().at(CardId); }
    int Stock(int id) { return GetUser().Stocks()[id]; }
    ICardService service() { return ICardService{client}; }

    std::string token;
};

TEST_F(CardUpgradesTest, ExperienceEndsAtTheHighestLevel) {
    const int notes = Stock(Note);
    // A note is worth 100 experience, so three give 300.
    EXPECT_EQ(Run(service().UpgradeCardAsync(CardId, {{Note, 3}})).Card->Level.Exp, 300);
    EXPECT_EQ(Stock(Note), notes - 3);
    // 100 of these are more than the card can use: experience stops exactly at the total of the
    // highest level, with no surplus kept.
    const auto answer = Run(service().UpgradeCardAsync(CardId, {{Score, 100}}));
    EXPECT_EQ(answer.Card->Level.Value, Owned().MaxLevel());
    EXPECT_EQ(answer.Card->Level.Exp, CardExpMaster::Get(Owned().MaxLevel())->TotalExp);
    EXPECT_EQ(answer.Stocks.at(Score), Stock(Score));
    EXPECT_EQ(RefusalOf(service().UpgradeCardAsync(CardId, {{Note, 1}})), ApiStatusCode::ConditionNotSatisfied);
}

TEST_F(CardUpgradesTest, NonsenseIsRefusedAndCostsNothing) {
    const auto before = GetUser().Stocks();
    // The choices are nothing, zero, a negative amount, an item that gives no experience, a mix
    // with a limit break item, and more than the player owns. In the mix, the valid note must not
    // be spent either.
    for (const OrderedMap<int, int>& items : std::initializer_list<OrderedMap<int, int>>{
             {}, {{Note, 0}}, {{Note, -5}}, {{Coins, 10}}, {{Note, 1}, {Crystal, 1}}, {{Note, 1'000'000}}})
        EXPECT_NE(StatusOf(service().UpgradeCardAsync(CardId, items)), 0);
    EXPECT_NE(StatusOf(service().LimitBreakAsync(CardId, {{Oil, 99}})), 0) << "oil for cards of another rarity";
    EXPECT_NE(StatusOf(service().LimitBreakAsync(CardId, {{Crystal, 1}})), 0) << "too few";
    EXPECT_EQ(ToMessagePack(GetUser().Stocks()), ToMessagePack(before));
}

TEST_F(CardUpgradesTest, AnExactChoiceBreaksAsManyLimitsAsItPaysFor) {
    const auto master = CardMaster::Get(CardId);
    // This is the price of the first and second break together. Paying exactly that in crystals
    // must give both at once, and the coins are charged on top without being named in the request.
    const auto cost = GetLimitBreakCost(*master, 1, 2);
    const int coins = Stock(Coins);
    const auto answer = Run(service().LimitBreakAsync(CardId, {{Crystal, int(cost.CrystalValue)}}));
    EXPECT_EQ(answer.Card->LimitBreakCount, 2);
    EXPECT_EQ(answer.Card->IllustType, CardIllustType::LimitBreak);
    EXPECT_EQ(Stock(Coins), coins - cost.OtherStocks.at(Coins));
    EXPECT_EQ(answer.Stocks.at(Coins), Stock(Coins));
}

TEST_F(CardUpgradesTest, ALimitBreakCountsWhatWasEarnedAtTheHighestLevel) {
    const int before = Owned().MaxLevel();
    // The card is put at its old highest level but with experience just past the threshold three
    // levels higher, as if it had gone on earning.
    const auto earn = [&](int limitBreaks) {
        server->EditPlayer(1, [=](Player& player) {
            Card& card = player.GetCard(CardId);
            card.Level = {before, CardExpMaster::Get(before + 3)->TotalExp + 1};
            card.LimitBreakCount = limitBreaks;
        });
    };
    earn(0);
    const int price = int(GetLimitBreakCost(*CardMaster::Get(CardId), 1, 1).CrystalValue);
    const auto broken = Run(service().LimitBreakAsync(CardId, {{Crystal, price}})).Card;
    // The break raises the limit, and the level then follows the experience already there.
    EXPECT_EQ(broken->Level.Value, before + 3);
    EXPECT_EQ(Run(service().UpgradeCardAsync(CardId, {{Score, 100}})).Card->Level.Value, Owned().MaxLevel());

    earn(1); // as an earlier version has stored it
    // Here the break is already stored but the level was not raised, so the login has to catch up.
    Run(ILoginService{client}.LoginAsync({}, token, ""));
    EXPECT_EQ(Owned().Level.Value, before + 3);
}

TEST_F(CardUpgradesTest, ARewardThatTheAnswerCannotCarryIsAPresent) {
    static constexpr int Character = 1, HonorId = 21305, HonorRank = 120;
    server->EditPlayer(1, [](Player& player) {
        player.GetCard(CardId).Affection = 100; // counts for the character's rank
        player.data.Inventory.Honors.erase(HonorId);
        // This puts the character exactly one rank below the honor's: a rank of 30 would get 89
        // more to reach 119. It must follow the change of affection, which alters the rank being
        // read.
        player.data.Inventory.BonusDigRankLevel[Character] += HonorRank - 1 - player.data.GetCharacterRank(Character);
    });
    // The levels gained from this one item lift the rank to 120.
    Run(service().UpgradeCardAsync(CardId, {{Score, 1}}));
    const auto box = Run(IPresentService{client}.GetAllPresentsAsync());
    const auto present =
        std::ranges::find_if(box.Presents, [](auto& entry) { return entry.second.Reward.Id == HonorId; });
    // Stops the test before `present` is dereferenced below if the honor is not in the box.
    ASSERT_NE(present, box.Presents.end());
    EXPECT_FALSE(GetUser().Inventory.Honors.contains(HonorId));
    Run(IPresentService{client}.ClaimAsync({present->first}));
    EXPECT_TRUE(GetUser().Inventory.Honors.contains(HonorId));
}

} // namespace
