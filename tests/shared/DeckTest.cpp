/*
 * Checks what a deck is worth and which club items suit it. DeckTest fills small tables with round
 * numbers, so that each expected sum can be worked out by hand, and ClubItemTest adds items to the
 * same cards. A parameter detail splits one total in two ways, by source in Details and by
 * parameter in Parameters, and ExpectSums checks that both add up to it. Fractions are cut off,
 * which is why some sums look slightly low.
 */
#include "shared/masters/CardMaster.h"
#include "shared/masters/ClubItemMaster.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/IParameterBonusMaster.h"
#include "shared/masters/ParameterBonusMaster.h"
#include "shared/masters/ParameterLevelMaster.h"
#include "shared/player/ClubItemRecommender.h"
#include "shared/player/DeckParameterDetail.h"
#include "shared/player/UserResponse.h"
#include "tests/shared/TableTest.h"

#include <numeric>

using namespace Shared;
using testing::ElementsAre;
using testing::Pair;
using testing::UnorderedElementsAre;

namespace {

// An id of 0 is an empty slot. It keeps its place among the main cards but stops them from
// counting as filled, just as a list that is too short does. Only GetExpandedCardIds pads with
// zeros.
TEST(DeckSlotsTest, TheFirstFourAreTheMainCards) {
    Deck deck;
    deck.CardIds = {5, 0, 7, 8, 9};
    EXPECT_THAT(deck.MainCardIds(), ElementsAre(5, 0, 7, 8));
    EXPECT_FALSE(deck.IsFilledMainCards());
    deck.CardIds[1] = 6;
    EXPECT_TRUE(deck.IsFilledMainCards());
    EXPECT_THAT(deck.GetExpandedCardIds(7), ElementsAre(5, 6, 7, 8, 9, 0, 0));
    deck.CardIds = {5, 6, 7};
    EXPECT_FALSE(deck.IsFilledMainCards());
    EXPECT_THAT(deck.MainCardIds(), ElementsAre(5, 6, 7));
}

// Cards 1 to 5 with the parameters 1000, 100 and 10 of the characters 11 to 15. Odd ones have the style 1, others 2.
class DeckTest : public TableTest {
  protected:
    DeckTest() {
        Fill<RarityMaster>(R"([{"Id": 1, "MaxLevels": [1], "CardStackBonuses": [0, 0]}])");
        std::string characters = "[", cards = "[";
        for (int id = 1; id <= 5; ++id) {
            characters += Format(R"({{"Id": {0}, "IdHistories": [{0}], "UnitId": {1}}},)", 10 + id, id % 2);
            // The doubled braces are literal ones for Format. Each row ends with a comma, so the
            // finished list has one before its closing bracket, and Fill has to accept that.
            cards += Format(R"({{"Id": {0}, "RarityId": 1, "CharacterId": {1}, "AttributeId": {2}, )"
                            R"("MaxParameters": [1000, 100, 10], "PassiveSkillId": {0}}},)",
                            id, 10 + id, 2 - id % 2);
            auto card = std::make_shared<Card>();
            card->Id = id;
            card->Level.Value = 1;
            player.Cards()[id] = card;
        }
        Fill<CharacterMaster>(characters + "]");
        Fill<CardMaster>(cards + "]");
        // Cards 1 and 2 are main cards and card 5 is a support card. The player also owns 3 and 4,
        // which must not add to the deck.
        deck.CardIds = {1, 2, 0, 0, 5};
    }

    static void ExpectSums(const DeckParameterDetail& detail) {
        EXPECT_EQ(std::accumulate(detail.Details.begin(), detail.Details.end(), 0), detail.Total);
        EXPECT_EQ(std::accumulate(detail.Parameters.begin(), detail.Parameters.end(), 0), detail.Total);
    }

    UserResponse player;
    Deck deck;
};

TEST_F(DeckTest, SupportCardsCountAQuarter) {
    auto detail = deck.GetParameterDetail(player);
    // The main cards give 2000, 200 and 20. Card 5 adds a quarter, 250, 25 and 2.5, and the last
    // sum is cut to 22.
    EXPECT_THAT(detail.Parameters, ElementsAre(2250, 225, 22));
    EXPECT_THAT(detail.Details, ElementsAre(2220, 0, 0, 277, 0, 0));
    ExpectSums(detail);
    // Level 2 raises the first parameter of character 11 by 50 percent, which is 500 for card 1.
    // The total is worked out from the profile that others get, so the level has to be carried
    // over into it.
    player.GetParameterLevels(11)[0].Value = 2;
    Fill<ParameterLevelMaster>(R"([{"Level": 2, "EffectValue": 50}])");
    EXPECT_EQ(deck.GetParameterDetail(player.ToUserDetailProfile()).Total, detail.Total + 500) << "as others see it";
    player.Cards().erase(1);
    // Card 1 is still in the deck's list, but only card 2 counts, with 1000 + 100 + 10.
    EXPECT_EQ(deck.GetParameterDetail(player).Details[DeckParameterDetail::MainIndex], 1110) << "nobody owns the card";
}

// Raises just the first parameter of card 2 by half, so its 500 can be told apart from the event's
// bonus, which goes to card 1.
struct TowerBonus : IParameterBonusMaster {
    std::array<int, 3> GetParameterBonusPercents(const CardMaster& card, int) const override {
        return card.Id == 2 ? std::array{50, 0, 0} : std::array{0, 0, 0};
    }
};

TEST_F(DeckTest, BonusesRaiseTheMainCards) {
    // A bonus without a TargetId raises all three parameters; otherwise TargetId counts them from
    // 1.
    Fill<ParameterBonusMaster>(R"([{"Id": 1, "TargetId": 1, "Value": 10}, {"Id": 2, "Value": 20},
                                   {"Id": 3, "TargetId": 3, "Value": 100}])");
    Fill<EventSpecificBonusMaster>(R"([{"EventId": 8, "CharacterIds": [11, 15], "AttributeId": 1,
        "CharacterMatchParameterBonusId": 1, "AttributeMatchParameterBonusId": 2, "AllMatchParameterBonusId": 3,
        "EventPointParameterBonusId": 2, "EventPointParameterBonusRate": 7}])");
    Fill<EventMaster>(R"([{"Id": 8}, {"Id": 9}])");
    TowerBonus tower;

    auto detail = deck.GetParameterDetail(player, *EventMaster::Get(8), &tower);
    // Card 1 gets 10 + 20 percent of 1000, 20 percent of 100, and 20 + 100 percent of 10. Card 5
    // matches the event just as well, but as a support card it stays at 277.
    EXPECT_THAT(detail.Details, ElementsAre(2220, 0, 300 + 20 + 12, 277, 500, 0)) << "card 1 by all three, 2 by none";
    EXPECT_EQ(detail.WithoutEventTotal, detail.Total - 332);
    EXPECT_EQ(detail.EventPointParameterId, 2);
    EXPECT_EQ(detail.EventPointParameterRate, 7);
    ExpectSums(detail);
    EXPECT_EQ(deck.GetParameterDetail(player, EventSpecificBonusMaster::Get(8).get(), &tower).Total, detail.Total);
    EXPECT_EQ(deck.GetParameterDetail(player, *EventMaster::Get(9)).Total, 2497) << "this event has no bonus";
}

TEST_F(DeckTest, TheStrongestSympathyCountsForEveryCardThatHasOne) {
    // Card 1 has 0.01 and gains another 0.01 because character 12 is in the deck with card 2. Card
    // 3 would be stronger but is not in the deck, and card 4 has a skill of another type.
    Fill<PassiveSkillMaster>(R"([
        {"Id": 1, "Type": "Sympathy", "MinValue": 0.01, "MaxValue": 0.01, "SubValue": 0.01, "BonusCharacterId": 12},
        {"Id": 3, "Type": "Sympathy", "MinValue": 0.5, "MaxValue": 0.5},
        {"Id": 4, "Type": "FeverBonus", "MinValue": 0.5, "MaxValue": 0.5},
        {"Id": 5, "Type": "SympathyPlus", "MinValue": 0.1, "MaxValue": 0.1}])");
    Fill<CommonValueMaster>(R"([{"Type": "SympathyCardMaxCount", "Value": 2}])");
    // Counts the owned cards 1, 3 and 5, in the deck or not. The maximum of 2 is not applied here
    // but in the detail, where 2 × 0.02 gives 4 percent: 90 of 2250 and 9 of 225.
    EXPECT_EQ(CountSympathyCards(player), 3);
    auto detail = deck.GetParameterDetail(player);
    EXPECT_THAT(detail.Parameters, ElementsAre(2250 + 90, 225 + 9, 22)) << "0.02 for two cards";
    ExpectSums(detail);
    player.Cards()[5]->StackCount = 1;
    // The 0.1 of card 5 replaces the 0.02 instead of adding to it: 2 × 0.1 of 2250 is 450. The
    // stack bonuses of the rarity are 0, so stacking itself adds nothing.
    EXPECT_EQ(deck.GetParameterDetail(player).Parameters[0], 2250 + 450) << "a support card helps once it is stacked";
}

TEST_F(DeckTest, CostumesBeginWithTheDj) {
    deck.CardIds = {1, 2, 3, 4};
    deck.DjPositionIndex = 2;
    // DjPositionIndex counts from 0, so card 3 moves to the front and the others keep their order.
    // In the next check the costume 77 replaces the card of character 12, which is card 2.
    EXPECT_THAT(deck.GetClothCardIds(), ElementsAre(3, 1, 2, 4));
    EXPECT_THAT(deck.GetClothCardIds({{12, 77}}), ElementsAre(3, 1, 77, 4));
}

class ClubItemTest : public DeckTest {
  protected:
    // The item's id is its spot and a digit.
    void Give(std::initializer_list<int> ids) {
        for (int id : ids) {
            auto item = std::make_shared<ClubItem>();
            item->Id = id;
            item->Level = 1;
            player.ClubItems()[id] = item;
        }
    }
    OrderedMap<int, int> Recommend(int unit = 0, int attribute = 0, int parameter = 0,
                                   OrderedMap<int, int> items = {}) {
        // The null card stands for an empty slot, which the calculation has to skip. Calculate
        // changes the items in place, so what the caller passes in shows which spots are left
        // alone.
        ClubItemRecommender::Calculate(player, std::array{player.Cards()[1], std::shared_ptr<Card>()}, items, unit,
                                       attribute, parameter);
        return items;
    }
    static OrderedMap<int, int> Items(std::initializer_list<std::pair<int, int>> items) { return items; }

    ClubItemTest() {
        Fill<ClubItemMaster>(R"([
            {"Id": 111, "SpotId": 11, "DetailId": 9, "GroupId": 7}, {"Id": 112, "SpotId": 11, "DetailId": 9, "GroupId": 5},
            {"Id": 121, "SpotId": 12, "DetailId": 1, "GroupId": 5}, {"Id": 122, "SpotId": 12, "DetailId": 2, "GroupId": 5},
            {"Id": 123, "SpotId": 12, "DetailId": 3, "GroupId": 5}, {"Id": 124, "SpotId": 12, "DetailId": 2, "GroupId": 5},
            {"Id": 221, "SpotId": 22, "DetailId": 2, "GroupId": 7}, {"Id": 131, "SpotId": 13, "DetailId": 2, "GroupId": 5}])");
        Fill<ClubItemDetailMaster>(R"([
            {"DetailId": 1, "Level": 1, "TargetType": "Unit", "TargetId": 1, "EffectValue": 1},
            {"DetailId": 2, "Level": 1, "TargetType": "All", "EffectValue": 20},
            {"DetailId": 2, "Level": 12, "TargetType": "All", "EffectValue": 40},
            {"DetailId": 3, "Level": 1, "TargetType": "Attribute", "TargetId": 2, "EffectValue": 90},
            {"DetailId": 9, "Level": 1}])");
    }
};

TEST_F(ClubItemTest, TheBestPieceForTheCardsGoesOnEverySpot) {
    // Owned by the player but without a row in the table, so it must be passed over.
    constexpr int LeftTheTables = 125;
    Give({LeftTheTables, 121, 122, 123, 124});
    EXPECT_EQ(Recommend(), Items({{12, 122}})) << "the earlier of two equal ones; 123 works for other cards";
    // A preference outweighs the size of the effect: 121 gives 1 percent and 122 gives 20. In the
    // next check 123 is chosen although card 1 gains nothing from it.
    EXPECT_EQ(Recommend(1), Items({{12, 121}})) << "the preferred unit comes first";
    EXPECT_EQ(Recommend(0, 2), Items({{12, 123}}));
    EXPECT_EQ(Recommend(2), Items({{12, 122}})) << "nothing works for that unit";
    EXPECT_EQ(Recommend(0, 0, 0, {{14, 3}}), Items({{14, 3}, {12, 122}})) << "spots without an item keep theirs";
}

TEST_F(ClubItemTest, BothDisksMatchAndTheBackgroundGoesWithMost) {
    Give({111, 112, 122, 221, 131});
    // One disk, 221, fills both spots 22 and 23. The background 112 shares its group with 122 and
    // 131, while 111 shares its own with 221 alone.
    EXPECT_EQ(Recommend(), Items({{12, 122}, {22, 221}, {23, 221}, {13, 131}, {11, 112}}));
    player.ClubItems().clear();
    Give({111, 122});
    EXPECT_EQ(Recommend(0, 0, 0, {{11, 3}}), Items({{11, 3}, {12, 122}})) << "no background matches";
}

TEST_F(ClubItemTest, EffectsAreCutParameterByParameter) {
    auto detail = ClubItemDetailMaster::Get({1, 1});
    DeckMember member{player.Cards()[1], {199, 99, 90}};
    // One percent of 199, 99 and 90 is cut to 1, 0 and 0. Cutting the sum of 388 instead would
    // give 3.
    EXPECT_EQ(detail->GetEffectTotalDiff({&member, 1}), 1);
    member.Card = player.Cards()[2];
    EXPECT_EQ(detail->GetEffectTotalDiff({&member, 1}), 0) << "another unit";
}

TEST_F(ClubItemTest, AnEffectNamesTheParameterThatItRaises) {
    ClubItemDetailMaster detail;
    detail.TargetType = ClubItemTargetType::Parameter;
    detail.TargetId = 1;
    detail.EffectValue = 4;
    EXPECT_THAT(detail.GetEffectString(), testing::StartsWith("Technical parameter"));
}

TEST_F(ClubItemTest, TheDeckGainsFromWhatWorksForItsMainCards) {
    Give({122, 123});
    auto items = deck.GetClubEffectItems(player);
    // Item 122 gives 20 percent to both main cards, 2 × 222 = 444, which is less than the 999 that
    // 123 gives to card 2.
    EXPECT_THAT(items, ElementsAre(Pair(12, player.ClubItems()[123]))) << "90 percent for card 2 alone";
    auto detail = deck.GetParameterDetail(player, nullptr, nullptr, items);
    EXPECT_EQ(detail.Details[DeckParameterDetail::ClubItemIndex], 900 + 90 + 9);
    ExpectSums(detail);
}

TEST_F(ClubItemTest, APerfectPieceShowsTheEffectThatItHas) {
    // Level 12 is the highest that has a row for the detail of item 122.
    EXPECT_EQ(ClubItem::CreatePerfectClubItem(122)->Level, 12);
    EXPECT_EQ(ClubItem::CreatePerfectClubItem(122)->EffectIndex, 2);
    EXPECT_EQ(ClubItem::CreatePerfectClubItem(122, 1)->EffectIndex, 1);
}

} // namespace
