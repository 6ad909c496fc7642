/*
 * Checks which cards of a deck GetListedCards picks and in what order, without opening the popup.
 * The fixture fills tables small enough to work out by hand, and the single parameterized test
 * turns each Case into a deck and compares the ids that come back. Whether a card counts depends
 * on its skill's type and value, its stack count, and whether it is a main card or a supporter.
 */
#include "client/ui/decks/PassiveSkillListPopUp.h"
#include "shared/masters/CardMaster.h"
#include "tests/shared/TableTest.h"

using namespace Zav;
using testing::ElementsAreArray;

namespace {

struct Case {
    std::string_view name;
    std::vector<std::tuple<int, bool, int>> deck; ///< card, whether it supports, stack count
    // Expected card ids, in the order in which they are to be listed.
    std::vector<int> listed;
};

/// Cards are named after their skills: the tens are the type, the ones count them.
class PassiveSkillListTest : public TableTest, public testing::WithParamInterface<Case> {
  protected:
    PassiveSkillListTest() {
        Fill<RarityMaster>(R"([{"Id": 1, "CardStackBonuses": [0, 0]}])");
        Fill<CharacterMaster>(R"([{"Id": 7, "IdHistories": [7]}, {"Id": 8, "IdHistories": [8]}])");
        // Skill 13 ties with 11 at 0.1 until character 8 is in the deck, when its SubValue of 0.5
        // lifts it above the 0.2 of skill 12. Type 7 runs downwards from 30 to 20, so there the
        // smaller value is the better one.
        Fill<PassiveSkillMaster>(R"([
            {"Id": 11, "Type": 1, "MinValue": 0.1, "MaxValue": 0.1},
            {"Id": 12, "Type": 1, "MinValue": 0.2, "MaxValue": 0.2},
            {"Id": 13, "Type": 1, "MinValue": 0.1, "MaxValue": 0.1, "SubValue": 0.5, "BonusCharacterId": 8},
            {"Id": 71, "Type": 7, "MinValue": 30, "MaxValue": 20},
            {"Id": 111, "Type": 11, "MinValue": 0.1, "MaxValue": 0.1},
            {"Id": 131, "Type": 13, "MinValue": 0.1, "MaxValue": 0.3},
            {"Id": 141, "Type": 14, "MinValue": 0.2, "MaxValue": 0.2}])");
        // These two have no skill. Card 2 is there for its character, the one that skill 13
        // favours.
        std::string cards = R"({"Id": 1, "CharacterId": 7, "RarityId": 1}, {"Id": 2, "CharacterId": 8, "RarityId": 1})";
        // Card 72 shares skill 71, so that the two cards differ by their stack count alone.
        for (int id : {11, 12, 13, 71, 72, 111, 131, 141})
            cards += Format(R"(, {{"Id": {0}, "CharacterId": 7, "RarityId": 1, "PassiveSkillId": {1}}})", id,
                            id == 72 ? 71 : id);
        Fill<CardMaster>("[" + cards + "]");
    }
};

TEST_P(PassiveSkillListTest, OfEachKindTheSkillThatCountsIsListed) {
    PassiveSkillCards deck;
    for (const auto& [id, isSupport, stackCount] : GetParam().deck) {
        deck.push_back({std::make_shared<Card>(), isSupport});
        deck.back().first->Id = id;
        deck.back().first->StackCount = stackCount;
    }
    std::vector<int> listed;
    for (const auto& card : PassiveSkillListPopUp::GetListedCards(deck))
        listed.push_back(card->Id);
    // Compares the order too, which the last case relies on: its deck is the reverse of its list.
    EXPECT_THAT(listed, ElementsAreArray(GetParam().listed));
}

constexpr bool Main = false, Support = true;

// Within a kind the first of equal skills wins. A supporter's type 1 skill is passed over even
// when it is stronger, while its type 11 skill is listed. Types 13 and 14 compete with each other:
// without stacks card 131 has 0.1 and loses to the 0.2 of card 141, but one stack takes it halfway
// to 0.3, also 0.2, and both are listed. As a supporter, card 131 needs at least one stack to be
// listed.
INSTANTIATE_TEST_SUITE_P(
    Decks, PassiveSkillListTest,
    testing::Values(Case{"Empty", {}, {}}, Case{"NoSkills", {{1, Main, 0}}, {}},
                    Case{"Strongest", {{11, Main, 0}, {12, Main, 0}}, {12}},
                    Case{"FirstOfEqualOnes", {{13, Main, 0}, {11, Main, 0}}, {13}},
                    Case{"SupportersDoNotLendThisOne", {{12, Support, 2}, {11, Main, 0}}, {11}},
                    Case{"SupportersLendThisOne", {{111, Support, 0}}, {111}},
                    Case{"FavouredCharacterMaySupport", {{12, Main, 0}, {13, Main, 0}, {2, Support, 0}}, {13}},
                    Case{"FewestTaps", {{71, Main, 0}, {72, Main, 2}}, {72}},
                    Case{"SympathyNeedsTraining", {{131, Support, 0}}, {}},
                    Case{"TrainedSympathy", {{131, Support, 1}}, {131}},
                    Case{"OutdoneSympathy", {{131, Main, 0}, {141, Main, 0}}, {141}},
                    Case{"EqualSympathy", {{131, Main, 1}, {141, Main, 0}}, {131, 141}},
                    Case{"InTheOrderOfKinds", {{111, Main, 0}, {71, Main, 0}, {11, Main, 0}}, {11, 71, 111}}),
    [](const auto& info) { return std::string(info.param.name); });

} // namespace
