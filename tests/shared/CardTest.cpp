/*
 * Tests the rules of cards: growth, pictures, parameters, stacking, stories and unlocked
 * functions. The fixture fills the master tables from JSON, and Make builds cards whose ids point
 * into them. The methods under test combine a card's own state with these tables and, for some,
 * with the stocks and progress of a player. Expected numbers follow from the tables in the
 * constructor, so a change there reaches many tests.
 */
#include "shared/masters/CardExpMaster.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/masters/NavigationCardConfigMaster.h"
#include "shared/masters/ParameterLevelMaster.h"
#include "shared/player/UserResponse.h"
#include "tests/shared/TableTest.h"

using namespace Shared;
using testing::ElementsAre;

namespace {

// The cards are named after their rarity: the id is its value.
class CardTest : public TableTest {
  protected:
    enum : int { Plain = 1000, Rare = 3000, Premium = 4000, Upgraded = 5000, Navigation = 6000, UpgradedRare = 3001 };

    // MaxLevels has one entry for each number of limit breaks, starting with none, so Premium ends
    // at level 60, 70 or 80. The length of CardStackBonuses is the highest stack: 4 for Premium
    // and 3 for Navigation, whose bonuses are zero.
    CardTest() {
        Fill<RarityMaster>(R"([
            {"Id": 1000, "Value": 1000, "MaxLevels": [20]},
            {"Id": 3000, "Value": 3000, "MaxLevels": [40, 50], "LimitBreakBonuses": [100]},
            {"Id": 3001, "Value": 3001, "MaxLevels": [40, 50], "LimitBreakBonuses": [100], "FirstCardIllustType": 1},
            {"Id": 4000, "Value": 4000, "MaxLevels": [60, 70, 80], "LimitBreakBonuses": [100, 200],
             "CardStackBonuses": [10, 20, 30, 40]},
            {"Id": 5000, "Value": 5000, "MaxLevels": [60, 70], "LimitBreakBonuses": [100], "FirstCardIllustType": 1},
            {"Id": 6000, "Value": 6000, "MaxLevels": [60], "CardStackBonuses": [0, 0, 0]}])");
        // Character 21 also has the id 11 in its history. Later tests store levels and rewards
        // under 11 and expect them to count for these cards.
        Fill<CharacterMaster>(R"([{"Id": 21, "IdHistories": [11, 21]}])");
        // The highest skill level of Premium is 5. The row with level 9 belongs to another rarity
        // and must not count.
        Fill<SkillExpMaster>(R"([{"Level": 1, "RarityId": 4000}, {"Level": 5, "RarityId": 4000},
                                 {"Level": 9, "RarityId": 3000}])");
        Fill<PassiveSkillMaster>(R"([{"Id": 7, "Type": "FeverBonus", "MinValue": 0.1, "MaxValue": 0.3}])");
        Fill<CardMaster>(R"([
            {"Id": 1000, "RarityId": 1000, "CharacterId": 21, "MaxParameters": [200, 400, 100]},
            {"Id": 3000, "RarityId": 3000, "CharacterId": 21, "MaxParameters": [200, 400, 100]},
            {"Id": 3001, "RarityId": 3001, "CharacterId": 21, "MaxParameters": [200, 400, 100]},
            {"Id": 4000, "RarityId": 4000, "CharacterId": 21, "MaxParameters": [1600, 800, 400], "PassiveSkillId": 7,
             "CanUseCommonCardStackStock": true},
            {"Id": 5000, "RarityId": 5000, "CharacterId": 21, "MaxParameters": [200, 400, 100]},
            {"Id": 6000, "RarityId": 6000, "CharacterId": 21, "MaxParameters": [200, 400, 100]}])");
    }

    // Sets the state directly without checking it against the tables, so tests can also make cards
    // beyond their limits, such as a stack of 9.
    static Card Make(int id, int level = 1, int limitBreakCount = 0, int stackCount = 0) {
        Card card;
        card.Id = id;
        card.Level.Value = level;
        card.LimitBreakCount = limitBreakCount;
        card.StackCount = stackCount;
        return card;
    }
};

TEST_F(CardTest, APerfectCardIsFullyGrownAndShowsWhatItCan) {
    // The numbers are the ends of the tables: the last of three maximum levels, two limit breaks,
    // skill level 5 and four stack steps.
    auto card = Card::CreatePerfectCard(Premium);
    EXPECT_EQ(card->Level.Value, 80);
    EXPECT_EQ(card->LimitBreakCount, 2);
    EXPECT_EQ(card->SkillLevel.Value, 5);
    EXPECT_EQ(card->StackCount, 4);
    EXPECT_FALSE(card->CanLevelUp() || card->CanLimitBreak() || card->CanSkillLevelUp() || !card->IsMaxStack());
    // With false as the second argument the card stays without a stack.
    EXPECT_EQ(Card::CreatePerfectCard(Premium, false, CardIllustType::Normal)->StackCount, 0);

    using enum CardIllustType;
    // A picture that the card cannot reach is replaced by the best it has. Rare has one limit
    // break and stops at LimitBreak, while Plain has none and stays Normal.
    for (auto [id, asked, shown] : {std::tuple(Premium, MaxLimitBreak, MaxLimitBreak),
                                    {Premium, Normal, Normal},
                                    {Rare, MaxLimitBreak, LimitBreak},
                                    {Plain, MaxLimitBreak, Normal}})
        EXPECT_EQ(Card::CreatePerfectCard(id, asked)->IllustType, shown) << id;
}

TEST_F(CardTest, ShowsItsPicturesInTurn) {
    using enum CardIllustType;
    struct Case {
        int id, limitBreakCount;
        CardIllustType now, next;
    };
    // The turn covers the pictures that are open so far and then starts again. Upgraded and
    // UpgradedRare begin with LimitBreak, so Normal never comes up for them. One limit break gives
    // Upgraded the third picture, but UpgradedRare gets no further one.
    for (Case test : {Case{Premium, 0, Normal, Normal},
                      {Premium, 1, Normal, LimitBreak},
                      {Premium, 1, LimitBreak, Normal},
                      {Premium, 2, LimitBreak, MaxLimitBreak},
                      {Premium, 2, MaxLimitBreak, Normal},
                      {Rare, 1, LimitBreak, Normal},
                      {Upgraded, 0, LimitBreak, LimitBreak},
                      {Upgraded, 1, LimitBreak, MaxLimitBreak},
                      {Upgraded, 1, MaxLimitBreak, LimitBreak},
                      {UpgradedRare, 1, LimitBreak, LimitBreak}}) {
        Card card = Make(test.id, 1, test.limitBreakCount);
        card.IllustType = test.now;
        EXPECT_EQ(card.GetNextIllustType(), test.next)
            << test.id << ' ' << test.limitBreakCount << ' ' << ToText(test.now);
    }
}

TEST_F(CardTest, ItsParametersGrow) {
    Fill<ParameterLevelMaster>(R"([{"Level": 1}, {"Level": 2, "EffectValue": 2.5}])");
    const std::array none{1, 1, 1};
    // Level 40 is half of the final 80, so the maximums 1600, 800 and 400 are halved.
    EXPECT_THAT(Make(Premium, 40).GetParameters(none), ElementsAre(800, 400, 200));
    // One limit break adds 100 to each value.
    EXPECT_THAT(Make(Premium, 40, 1).GetParameters(none), ElementsAre(900, 500, 300)) << "limit breaks raise all";
    // Two limit breaks add 100 + 200 to each, giving 1900, 1100 and 700. Two stack steps add 10 +
    // 20 to the largest one alone.
    EXPECT_THAT(Make(Premium, 80, 2, 2).GetParameters(none), ElementsAre(1930, 1100, 700)) << "stacks the largest";
    // Parameter level 2 raises the second value by 2.5 percent, from 400 to 410. Level 9 has no
    // row and changes nothing.
    EXPECT_THAT(Make(Premium, 40).GetParameters({1, 2, 9}), ElementsAre(800, 410, 200));

    UserResponse player;
    // The level is stored under the older id 11 and still raises the card of character 21: 800
    // plus 2.5 percent is 820.
    player.GetParameterLevels(11)[0].Value = 2;
    EXPECT_THAT(Make(Premium, 40).GetParameters(player), ElementsAre(820, 400, 200));
    EXPECT_EQ(Make(Premium, 40).GetHighestParameter(player), std::pair(CardParameterType::Param0, 820));
    // The total is 820 + 400 + 200.
    EXPECT_EQ(Make(Premium, 40).GetParameter(CardParameterType::TotalValue, player), Card::ParameterValue(1420));
    EXPECT_THROW(Make(Premium).GetParameter(CardParameterType(99), player), Error);
}

TEST_F(CardTest, EventsChangeItsParameters) {
    const std::array none{1, 1, 1};
    Card card = Make(Premium, 40, 0, 1);
    card.OverwriteParameter = {{500, 900, 700}, {}};
    // The overwritten values are not halved for level 40, but the stack still adds 10 to the
    // largest. That is now the second, so 900 becomes 910.
    EXPECT_THAT(card.GetParameters(none), ElementsAre(500, 910, 700)) << "as they are, whatever the level";
    EXPECT_THAT(card.GetParametersWithoutOverwrite(none), ElementsAre(810, 400, 200));
    card.SugorokuUpdateParameter = {{}, 1000, 0};
    // The rate of 1000 means ten percent, so 810, 400 and 200 become 891, 440 and 220. The
    // overwritten values no longer take part.
    EXPECT_THAT(card.GetParameters(none), ElementsAre(891, 440, 220)) << "the board game's rate replaces them";
}

TEST_F(CardTest, BaseMaximumsAreCutToIntegers) {
    auto master = CardMaster::Get(Premium);
    EXPECT_THAT(master->GetBaseMaxParameter(1), ElementsAre(1700, 900, 500));
    // Nine limit breaks count as the two that exist, giving 1900, 1100 and 700. The 0.15 is a
    // percentage: 1902.85, 1101.65 and 701.05 lose their fractions.
    EXPECT_THAT(master->GetBaseMaxParameter(9, 0.15), ElementsAre(1902, 1101, 701));
    EXPECT_EQ(CardMaster::GetMaxParameterIndex({5, 7, 7}), 1) << "the earlier of two";
}

TEST_F(CardTest, ThePassiveSkillGrowsWithTheStack) {
    EXPECT_FLOAT_EQ(Make(Premium).GetPassiveSkillValue(), 0.1f);
    // The range from 0.1 to 0.3 is spread over four stack steps, 0.05 for each. A stack of 9 below
    // stops at the maximum.
    EXPECT_FLOAT_EQ(Make(Premium, 1, 0, 1).GetPassiveSkillValue(), 0.15f);
    EXPECT_FLOAT_EQ(Make(Premium, 1, 0, 9).GetPassiveSkillValue(), 0.3f);
    // The level is one more than the stack. A card without a passive skill has level 0, whatever
    // its stack.
    EXPECT_EQ(Make(Premium, 1, 0, 1).PassiveSkillLevel(), 2);
    EXPECT_EQ(Make(Rare).GetPassiveSkillValue(), 0);
    EXPECT_EQ(Make(Rare, 1, 0, 1).PassiveSkillLevel(), 0);
}

TEST_F(CardTest, CountsForTheRankOfItsCharacterFromABondOn) {
    Card card = Make(Premium, 30, 0, 1);
    card.SkillLevel.Value = 3;
    card.Affection = 99;
    EXPECT_EQ(card.GetCharacterRankValue(), 0);
    card.Affection = 100;
    // The card's level counts once, and the skill level 3 and passive skill level 2 count four
    // times, which makes 50. One point of affection less and the card counts for nothing.
    EXPECT_EQ(card.GetCharacterRankValue(), 30 + 4 * (3 + 2));
}

TEST_F(CardTest, ExperienceEndsWithTheHighestLevel) {
    Fill<CardExpMaster>(R"([{"Level": 60, "TotalExp": 600}, {"Level": 61, "TotalExp": 610}])");
    EXPECT_EQ(Make(Premium).LevelToExp(60), 600);
    // The table has a row for 61, but without a limit break the card ends at 60. One limit break
    // moves the end to 70, so the same row is found below.
    EXPECT_EQ(Make(Premium).LevelToExp(61), std::nullopt);
    EXPECT_EQ(Make(Premium, 60, 1).LevelToExp(61), 610);
}

TEST_F(CardTest, StackingTakesASpareCopyOrWhatReplacesIt) {
    // Stock 51 fits the rarity of Premium and takes 3 pieces for one step. Stock 50 belongs to
    // another rarity.
    Fill<StockMaster>(R"([{"Id": 50, "Category": "CardStack", "Rarity": 3000},
                          {"Id": 51, "Category": "CardStack", "Rarity": 4000, "ConsumeAmount": 3}])");
    UserResponse player;
    EXPECT_FALSE(Make(Premium).CanStack(player));
    player.Stocks()[51] = 2;
    // Two pieces are one short of a step.
    EXPECT_FALSE(Make(Premium).CanStack(player));
    player.Stocks()[51] = 3;
    EXPECT_TRUE(Make(Premium).CanStack(player));
    EXPECT_FALSE(Make(Premium, 1, 0, 4).CanStack(player)) << "it has all steps";
    EXPECT_FALSE(Make(Navigation).CanStack(player)) << "nothing replaces its copies";
    // A spare copy of the card itself works where common stock does not.
    player.DuplicateCards()[Navigation] = 1;
    EXPECT_TRUE(Make(Navigation).CanStack(player));
}

TEST_F(CardTest, ItsStoryOpensWithTheBond) {
    Fill<EpisodeMaster>(R"([{"Category": "Card", "Id": 4000}])");
    // Only the second row decides for Premium: the first needs a higher bond, the third belongs to
    // another character, and the fourth is no episode. Its character 11 is the older id of 21.
    Fill<CardAffectionRewardMaster>(R"([{"Id": 1, "Category": "Episode", "Affection": 500},
                                        {"Id": 2, "Category": "Episode", "Affection": 300, "CharacterId": 11},
                                        {"Id": 3, "Category": "Episode", "Affection": 100, "CharacterId": 12},
                                        {"Id": 4, "Category": "Stock", "Affection": 200}])");
    UserResponse player;
    Card card = Make(Premium);
    card.Affection = 299;
    EXPECT_EQ(card.GetEpisodeStatus(player), EpisodeStatus::Locked);
    card.Affection = 300;
    EXPECT_EQ(card.GetEpisodeStatus(player), EpisodeStatus::Unlocked);
    // An episode of another category with the same id, or of another card, does not count as read.
    player.Episodes = {{EpisodeCategory::Unit, Premium}, {EpisodeCategory::Card, Rare}};
    EXPECT_EQ(card.GetEpisodeStatus(player), EpisodeStatus::Unlocked);
    player.Episodes.push_back({EpisodeCategory::Card, Premium});
    EXPECT_EQ(card.GetEpisodeStatus(player), EpisodeStatus::ReadCompleted);
    EXPECT_EQ(Make(Rare).GetEpisodeStatus(player), EpisodeStatus::HasNoEpisode);
    // Of the four rewards just the stock remains, because the episode rows are dropped for a card
    // without a story.
    EXPECT_EQ(CardMaster::Get(Rare)->GetAffectionRewardMasters().size(), 1u) << "no story, no reward with one";
}

TEST_F(CardTest, ANavigationCardUnlocksFunctionsByItsStack) {
    using enum NavigationCardUnlockFunctionCategory;
    // The position in the list is the stack count and the value is a set of bits: 3 stands for
    // OutgameUI and Voice, 1 for OutgameUI alone.
    Fill<NavigationCardConfigMaster>(R"([{"CardId": 6000, "UnlockFunctionsByStackCount": [0, 3, 0, 1]}])");
    EXPECT_FALSE(Make(Navigation).IsUnlockedNavigationFunction(OutgameUI));
    EXPECT_TRUE(Make(Navigation, 1, 0, 1).IsUnlockedNavigationFunction(OutgameUI));
    // With true the step at 1 is not enough. A stack of 2 is refused, and 3, the last entry with
    // OutgameUI, is accepted.
    EXPECT_FALSE(Make(Navigation, 1, 0, 2).IsUnlockedNavigationFunction(OutgameUI, true));
    EXPECT_TRUE(Make(Navigation, 1, 0, 3).IsUnlockedNavigationFunction(OutgameUI, true));
    EXPECT_FALSE(Make(Navigation, 1, 0, 3).IsUnlockedNavigationFunction(Gadget)) << "it has none";
    EXPECT_FALSE(Make(Premium, 1, 0, 4).IsUnlockedNavigationFunction(OutgameUI));
    EXPECT_FALSE(Make(Navigation, 1, 0, 1).CanUnlockNavigationUiFunction()) << "it can still grow";
    // Level 60 is the highest for this rarity, so the card cannot grow further.
    EXPECT_TRUE(Make(Navigation, 60, 0, 1).CanUnlockNavigationUiFunction());

    auto config = NavigationCardConfigMaster::Get(Navigation);
    EXPECT_THAT(config->GetUnlockFunctionsByStackCount(1), ElementsAre(OutgameUI, Voice));
    EXPECT_THAT(config->GetUnlockFunctionsByStackCount(2), ElementsAre(None));
    // A count beyond the list gives the same single None as an entry of 0.
    EXPECT_THAT(config->GetUnlockFunctionsByStackCount(4), ElementsAre(None));
}

TEST_F(CardTest, NamesItsPictures) {
    Card card = Make(Premium);
    // The id is filled with zeros to nine digits, and the last number is the picture: 0 for
    // Normal, 1 for LimitBreak.
    EXPECT_EQ(card.GetCardImagePath(), "ondemand/card_chara/card_chara_000004000_0.jpg");
    card.IllustType = CardIllustType::LimitBreak;
    EXPECT_EQ(card.GetTransparentImagePath(), "card_chara_transparent_000004000_1");
    // The card was made without choosing a picture, and its rarity starts with number 1.
    EXPECT_EQ(Make(Upgraded).GetTexturePathOption(), "1") << "it has no other";
}

} // namespace
