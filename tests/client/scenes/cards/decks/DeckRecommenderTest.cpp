/*
 * Checks which cards the recommender proposes for a deck, and in which order, on small tables with
 * known strengths. The helper makes a new recommender for each call and asks for a deck of the
 * largest size, so changes to the tables or the player's cards between two calls are taken into
 * account. The expected lists hold card ids in the order of the slots.
 */
#include "client/scenes/cards/decks/DeckRecommender.h"

#include "shared/masters/PassiveSkillMaster.h"
#include "tests/client/ui/WidgetTest.h"

namespace Zav {
namespace {

using testing::ElementsAre;
using enum CardParameterType;
using Order = DeckRecommender::SortOrder;

class DeckRecommenderTest : public WidgetTest {
  protected:
    static std::vector<int> Recommend(const DeckRecommender::Wishes& wishes) {
        return DeckRecommender().Recommend(wishes, Player::GetMaxDeckCardNum());
    }
};

TEST_F(DeckRecommenderTest, FollowsTheWishesAndBeginsWithTheStrongest) {
    // Without a wish that a card could match, only the total counts.
    EXPECT_THAT(Recommend({}), ElementsAre(6, 5, 4, 3, 2, 1));
    EXPECT_THAT(Recommend({.UnitId = 1}), ElementsAre(6, 3, 2, 1, 5, 4));
    EXPECT_THAT(Recommend({.Priority = Order::Attribute, .UnitId = 8, .AttributeId = 1}),
                ElementsAre(6, 3, 2, 1, 5, 4));
    // With the parameter as priority and none named, the unit wish no longer changes the order by
    // total.
    EXPECT_THAT(Recommend({.Priority = Order::Parameter, .UnitId = 1}), ElementsAre(6, 5, 4, 3, 2, 1));
    EXPECT_THAT(Recommend({.Priority = Order::Parameter, .Parameter = Param1}), ElementsAre(6, 5, 4, 3, 2, 1));
}

TEST_F(DeckRecommenderTest, ACharacterComesOnce) {
    Give(11); // a card of character 1 with the highest heart of all
    // Cards 1 and 11 share a character, so 11 pushes 1 out. Card 6 keeps the first place although
    // 11 has more heart.
    EXPECT_THAT(Recommend({.Priority = Order::Parameter, .Parameter = Param0}), ElementsAre(6, 11, 5, 4, 3, 2));
    Player::Edit().Cards().clear();
    EXPECT_THAT(Recommend({}), ElementsAre());
    Give(1), Give(11), Give(2);
    // Three cards give a list of two, since the weaker card of the shared character isn't used to
    // fill it up.
    EXPECT_THAT(Recommend({}), ElementsAre(11, 2));
}

TEST_F(DeckRecommenderTest, SupportCardsGoByTheirSkills) {
    // Card 1 gets the passive skill 2, cards 2 and 3 get the skill 1, and the others none. The
    // strength grows with the id, from 1000 to 8000.
    Tables::Fill<PassiveSkillMaster>(R"([{"Id": 1, "Type": "Sympathy"}, {"Id": 2, "Type": "SupportableSkillLonger"}])");
    std::string cards;
    for (int id = 1; id <= 8; ++id)
        cards += Format(R"({0}{{"Id": {1}, "CharacterId": {1}, "RarityId": 3, "PassiveSkillId": {2},
                                "MaxParameters": [{3}, 0, 0]}})",
                        id == 1 ? "" : ", ", id,
                        id == 1   ? 2
                        : id <= 3 ? 1
                                  : 0,
                        id * 1000);
    Tables::Fill<CardMaster>("[" + cards + "]");
    Give(7), Give(8);
    // The four strongest come first. Then card 1 is taken for its skill although it is the
    // weakest, and card 4 follows as the strongest left while sympathy doesn't count.
    EXPECT_THAT(Recommend({}), ElementsAre(8, 7, 6, 5, 1, 4)); // sympathy needs extra training
    // One extra training makes the sympathy of card 2 count, so with 2000 it now beats card 4 with
    // 4000.
    Player::Edit().Cards().at(2)->StackCount = 1;
    EXPECT_THAT(Recommend({}), ElementsAre(8, 7, 6, 5, 1, 2));
}

TEST_F(DeckRecommenderTest, TheEventBonusLosesItsFraction) {
    EXPECT_FALSE(DeckRecommender().HasCurrentEvent());
    Tables::Fill<EventMaster>("[{\"Id\": 5, \"Type\": \"Bingo\", " + Running() + "}]");
    Tables::Fill<EventSpecificBonusMaster>(
        R"([{"EventId": 5, "CharacterIds": [3], "CharacterMatchPointBonusValue": 15, "EventPointParameterBonusId": 9}])");
    const DeckRecommender recommender;
    EXPECT_TRUE(recommender.HasCurrentEvent());
    const auto& cards = Player::Data()->Cards();
    EXPECT_EQ(recommender.GetParameterWithEventBonus(*cards.at(3), Param0), 45);
    cards.at(3)->Level.Value = 0; // no parameters
    EXPECT_EQ(recommender.GetParameterWithEventBonus(*cards.at(3), Param0), 0);
    // The cards are shared with the player's data, so the level must be restored before the
    // recommendation below reads them.
    cards.at(3)->Level.Value = 1;
    EXPECT_THAT(Recommend({.Priority = Order::EventBonus}).at(1), 3);
}

} // namespace
} // namespace Zav
