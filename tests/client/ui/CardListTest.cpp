/*
 * Checks the order and filtering of a card list, which settings outlive the model, and how a
 * screen's context steers the view. The first two tests ask CardListModel directly, while the last
 * one taps cells of a CardListView. Expected results are lists of card ids in display order.
 */
#include "client/ui/cards/CardListView.h"
#include "tests/client/ui/WidgetTest.h"

namespace Zav {
namespace {

using testing::ElementsAre;

class CardListTest : public WidgetTest {
  protected:
    static std::vector<CardPtr> OwnCards() {
        std::vector<CardPtr> cards;
        // Each card goes to the front, so the list is the reverse of the order in which the
        // player's cards are walked.
        for (const auto& [id, card] : Player::Data()->Cards())
            cards.insert(cards.begin(), card);
        return cards;
    }
    template <class Cards> static std::vector<int> Ids(const Cards& cards) {
        std::vector<int> ids;
        for (const CardPtr& card : cards)
            ids.push_back(card->Id);
        return ids;
    }
    static SortFilterSetting Setting(CardParameterType type, SortDirection direction,
                                     std::map<CardFilterType, FilterSelection> filters = {}) {
        // Every group starts as {0}, which lets all cards through. The group's value serves as
        // index, so the values of CardFilterType must run from 0 without gaps.
        FilterSelections selections(ValuesOf<CardFilterType>().size(), {0});
        for (const auto& [group, selection] : filters)
            selections[size_t(group)] = selection;
        return {int(type), direction, selections};
    }
};

TEST_F(CardListTest, SortsAndFiltersAndKeepsTheBaseOrderAmongEqualKeys) {
    using enum CardFilterType;
    Player::Edit().Cards()[5]->Affection = 9;
    CardListModel model(OwnCards());
    const auto down = SortDirection::Descending;
    // One model takes all settings in turn, so each replaces the former. Choices within a group
    // add up, while groups narrow each other: attributes 1 and 2 with unit 1 leave cards 1, 2 and
    // 3. Only card 5 has raised affection; the others tie and stay in base order despite the
    // descending direction.
    for (const auto& [setting, ids] : std::initializer_list<std::pair<SortFilterSetting, std::vector<int>>>{
             {model.CurrentSetting(), {1, 2, 3, 4, 5, 6}},
             {Setting(CardParameterType::Affection, down), {5, 1, 2, 3, 4, 6}},
             {Setting(CardParameterType::TotalValue, down, {{Attribute, {2}}}), {6, 5, 4}},
             {Setting(CardParameterType::Rarity, down, {{Attribute, {1, 2}}, {Unit, {1}}}), {1, 2, 3}},
             {Setting(CardParameterType::Rarity, down, {{LimitedType, {1}}}), {}},
         }) {
        model.UpdateSetting(setting);
        EXPECT_EQ(Ids(model.CurrentFilteredData()), ids);
    }
}

TEST_F(CardListTest, TheFirstSavedSettingAndTheBonusFilterSurviveARestart) {
    auto bonus = std::make_shared<EventSpecificBonusMaster>();
    bonus->CharacterIds = {2, 3, 4};
    bonus->AttributeId = 1;
    CardListModel first(OwnCards(), bonus);
    first.UpdateSetting(Setting(CardParameterType::TotalValue, SortDirection::Descending));
    first.UpdateEventBonusFilter({1, 2});
    // A new model over the same cards plays the restart. Without a bonus, as in the next check,
    // the saved sorting applies but the bonus filter does not.
    EXPECT_THAT(Ids(CardListModel(OwnCards(), bonus).CurrentFilteredData()), ElementsAre(3, 2));
    EXPECT_THAT(Ids(CardListModel(OwnCards()).CurrentFilteredData()), ElementsAre(6, 5, 4, 3, 2, 1));
}

TEST_F(CardListTest, TheScreenDecidesWhatIsShownAndWhatCanBeChosen) {
    const auto context = std::make_shared<CardListContext>();
    context->IsSelectable = [](const CardPtr& card) { return card->Id != 1; };
    context->SelectingCard = Player::Data()->Cards().at(1);
    // The context is captured by reference so that it does not own itself through its own
    // function.
    context->SpecificFilter = [&](const CardPtr& card) { return !context->SpecificToggle || card->Id > 4; };
    auto& list = Make<CardListView>();
    list.Initialize(OwnCards(), context);
    std::vector<int> chosen;
    list.OnSelected().Subscribe([&](const CardPtr& card) { chosen.push_back(card->Id); });

    EXPECT_FALSE(IsShown("0/SelectedNotation"));
    Tap("0");
    Tap("1");
    Tap("SpecificToggle");
    Tap("0");
    // Card 1 in cell 0 cannot be chosen, so the first tap adds nothing and the second gives 2. The
    // toggle then leaves cards 5 and 6, which puts 5 in cell 0.
    EXPECT_THAT(chosen, ElementsAre(2, 5));
}

} // namespace

} // namespace Zav
