/*
 * Checks filtering, sorting and saving of lists, first with a small model of numbers and then with
 * the character filter. A view publishes the player's taps, the model applies and stores the
 * setting, and a newly built model reads it back, which is how the tests see what was saved. In
 * the number groups index 0 stands for all and the items count from 1, whereas the character
 * filter stores positions within each unit, from 0.
 */
#include "client/ui/characters/EpisodeCharacterPopup.h"
#include "client/ui/sortfilter/CharacterFilterPopup.h"
#include "client/ui/sortfilter/SortFilterPopup.h"
#include "engine/wire/Json.h"
#include "tests/client/ui/ControlTest.h"

namespace Zav {
namespace {

ENUM(NumberSort, Value, LastDigit)
ENUM(NumberFilter, Divisor, Size)

struct NumberSaveData : SortFilterSaveData<NumberSaveData> {
    FIELDS(SortFilterSetting)
};

class NumberModel final : public SortFilterModel<int> {
  public:
    explicit NumberModel(FilterOverwrites overwrites = {}) {
        const auto divisibleBy = [](int n) {
            return FilterItem<int>{std::to_string(n), [n](int v) { return v % n == 0; }};
        };
        const auto sorts = SortItem<int>::CreateItems<NumberSort>(
            [](NumberSort type) { return [type](int v) { return type == NumberSort::Value ? v : v % 10; }; });
        const FilterGroup<int> divisors{divisibleBy(2), divisibleBy(3), divisibleBy(5)};
        const FilterGroup<int> sizes{{"Small", [](int v) { return v < 10; }}, {"Large", [](int v) { return v >= 10; }}};
        // The order of these numbers matters: 15 precedes 5 and 12 precedes 2, which exposes how
        // ties on the last digit are sorted.
        Initialize({15, 4, 12, 5, 2, 7}, NumberSaveData::LoadShared(), sorts, {divisors, sizes}, std::move(overwrites));
    }
};

class NumberView : public SortFilterViewBase<NumberFilter, NumberSort, int> {};
class NumberPopup : public SortFilterPopup<NumberView, NumberFilter, NumberSort, int> {};

} // namespace
} // namespace Zav

TYPE_NAME(Zav::NumberSaveData)
COMPONENT(Zav::NumberView)

namespace Zav {
namespace {

using Numbers = std::vector<int>;
using enum SortDirection;

class SortFilterTest : public ControlTest {
  protected:
    NumberView& ShowView(NumberModel& model) {
        auto& view = Build<NumberView>("View: ui/sortfilter/SortFilterView  width=900 height=1000\n    @NumberView\n");
        view.Show(model);
        // Closes the circle from view to model. The model is captured by reference, so it has to
        // outlive the view's events.
        view.OnUpdateSetting().Subscribe([&model](const SortFilterSetting& setting) { model.UpdateSetting(setting); });
        RunFrames(1);
        return view;
    }
};

TEST_F(SortFilterTest, GroupsNarrowTheListAndSortingIsStableInBothDirections) {
    NumberModel model;
    EXPECT_EQ(model.CurrentFilteredData(), (Numbers{2, 4, 5, 7, 12, 15}));
    EXPECT_FALSE(model.IsFilterEnable());
    // Ties keep the input order in both directions, so 12 stays before 2 even when descending.
    // Items within a group widen the result and groups narrow it: {1, 3} with {1} keeps multiples
    // of 2 or 5 below ten. A missing group does not restrict, but an empty one matches nothing.
    const std::pair<SortFilterSetting, Numbers> cases[] = {
        {{1, Ascending, {{0}, {0}}}, {12, 2, 4, 15, 5, 7}},
        {{1, Descending, {{0}, {0}}}, {7, 15, 5, 4, 12, 2}},
        {{0, Ascending, {{1, 3}, {1}}}, {2, 4, 5}},
        {{0, Ascending, {{2}}}, {12, 15}},
        {{0, Ascending, {{}, {0}}}, {}},
    };
    for (const auto& [setting, expected] : cases) {
        model.UpdateSetting(setting);
        // The new model has only the stored setting to go by, so this checks saving as well as
        // filtering.
        EXPECT_EQ(NumberModel().CurrentFilteredData(), expected) << ToJson(setting);
    }
}

TEST_F(SortFilterTest, OverwritesFilterButAreNotStored) {
    // Group 0 is left alone and group 1 is forced to its second item, "Large".
    NumberModel model({std::nullopt, FilterSelection{2}});
    model.ToggleSortDirection();
    EXPECT_EQ(model.CurrentFilteredData(), (Numbers{15, 12}));
    EXPECT_TRUE(model.IsFilterEnable());
    EXPECT_EQ(NumberModel().CurrentFilteredData().size(), 6u);
    // Each selection is saved as a comma-separated string, an empty one as an empty string, and
    // the overwrites are left out.
    EXPECT_EQ(ToJson(SortFilterSetting(1, Descending, {{0}, {1, 3}, {}}, {FilterSelection{2}})),
              R"({"_sortType":1,"_sortDirection":1,"_filterValuesSaveString":["0","1,3",""]})");
}

TEST_F(SortFilterTest, AStoredSettingThatDoesNotFitGivesWayToTheDefault) {
    EXPECT_TRUE(FromJson<SortFilterSetting>(R"({"_filterValuesSaveString": ["1,,2"]})").IsDamaged());
    // Sort type 2 is past the two sorts, and item 3 is past the two sizes. The whole setting is
    // dropped, so the valid descending direction goes as well.
    for (const SortFilterSetting& stale : {SortFilterSetting(2, Descending, {{0}}), {0, Descending, {{0}, {3}}}}) {
        NumberModel().UpdateSetting(stale);
        EXPECT_EQ(NumberModel().CurrentFilteredData(), (Numbers{2, 4, 5, 7, 12, 15}));
    }
}

TEST_F(SortFilterTest, TheAllBoxExcludesTheOthersAndAGroupIsNeverEmpty) {
    NumberModel model;
    ShowView(model);
    // The fourth tap hits the only ticked box, which must stay ticked.
    const std::pair<const char*, FilterSelection> taps[] = {
        {"Filter0/2", {2}}, {"Filter0/3", {2, 3}}, {"Filter0/2", {3}}, {"Filter0/3", {3}}, {"Filter0/0", {0}}};
    for (const auto& [box, expected] : taps) {
        Tap(box);
        EXPECT_EQ(model.CurrentSetting().FilterValues()[0], expected) << box;
    }
}

TEST_F(SortFilterTest, OnlyThePlayersChangesArePublished) {
    NumberModel model({std::nullopt, FilterSelection{1}});
    NumberView& view = ShowView(model);
    const auto published = Record(model.OnUpdateSetting());
    // Setting values from code must stay silent, even though the divisor changes.
    view.SetValue({0, Descending, {{1}, {0}}, model.CurrentSetting().OverwriteFilterValues()});
    view.SetValue({0, Descending, {{2}, {0}}, model.CurrentSetting().OverwriteFilterValues()});
    Tap("Filter1/2");
    EXPECT_TRUE(published->empty()) << "an overwritten group is locked";

    Tap("LastDigit");
    ASSERT_EQ(published->size(), 1u);
    // The single tap publishes the divisor set last, and the locked group carries the overwriting
    // 1 instead of the 0 that was passed.
    EXPECT_EQ(ToJson(published->front()), ToJson(SortFilterSetting(1, Descending, {{2}, {1}})));
}

class CharacterFilterTest : public ControlTest {
  protected:
    /// Two normal units of four characters, and a guest.
    CharacterFilterTest() {
        Tables::Fill<UnitMaster>(R"([{"Id": 1, "Name": "One"}, {"Id": 2, "Name": "Two"}, {"Id": 8}])");
        // Odd ids go to unit 1 and even ids to unit 2; character 9 belongs to the guest unit.
        std::string rows = R"([{"Id": 9, "UnitId": 8})";
        for (int id = 1; id <= 8; ++id)
            rows += Format(R"(, {{"Id": {0}, "UnitId": {1}}})", id, id % 2 ? 1 : 2);
        Tables::Fill<CharacterMaster>(rows + "]");
    }

    void OpenPopup() {
        Run([](Held) -> Task<> {
            const auto popup = co_await PopupCreator::CreateAsync<CharacterFilterPopup>();
            co_await popup->ShowAsync(std::make_shared<CharacterFilterModel>());
        });
    }
    void Close(size_t button) {
        Buttons().at(button)->Button().Click();
        RunFrames(30);
    }
    static Numbers Selected() { return CharacterFilterSaveData::Load().GetFilteredCharacterIds(); }
};

TEST_F(CharacterFilterTest, UnitsNewerThanTheSettingAreFullySelected) {
    EXPECT_EQ(Selected(), (Numbers{1, 3, 5, 7, 2, 4, 6, 8}));
    EXPECT_FALSE(CharacterFilterModel().IsFilterEnable());
    // Positions 0 and 2 of unit 1 are characters 1 and 5. Unit 2 has no entry, so all of its
    // characters stay selected.
    CharacterFilterModel().UpdateSetting({0, Ascending, {{0, 2}}});
    EXPECT_EQ(Selected(), (Numbers{1, 5, 2, 4, 6, 8}));
    EXPECT_TRUE(CharacterFilterModel().IsFilterEnable());
}

TEST_F(CharacterFilterTest, OnlyOkSavesTheDraft) {
    CharacterFilterModel().ToggleSortDirection();
    // Button 0 cancels and button 1 is OK. Both rounds make the same draft, but only the second
    // may store it.
    for (size_t button : {0, 1}) {
        OpenPopup();
        const auto popup = Scenes::Find<CharacterFilterPopup>();
        popup->GetComponentInChildren<GeneralToggleNotify>()->SetIsOn(false); // the all-check
        // The cells run through unit 1 and then unit 2, so index 5 is character 4.
        popup->GetComponentsInChildren<CharacterCell>().at(5)->GetComponent<Toggle>()->SetOn(true);
        Close(button);
        EXPECT_EQ(Selected().size(), button == 0 ? 8u : 1u);
    }
    EXPECT_EQ(Selected(), Numbers{4});
    EXPECT_EQ(CharacterFilterModel().CurrentSetting().SortDirection(), Descending);
}

TEST_F(CharacterFilterTest, TheStampSwitchKeepsASelectionSavedSinceItsRecordWasLoaded) {
    // Loaded before the selection changes, so this record holds the old one when it saves the
    // switch. Position 1 of unit 1, character 3, must survive that.
    auto record = CharacterFilterForStampSaveData::Load();
    CharacterFilterModel(true).UpdateSetting({0, Ascending, {{1}, {}}});
    record.SaveOtherToggleSetting(false);
    EXPECT_EQ(CharacterFilterForStampSaveData::Load().GetFilteredCharacterIds(), Numbers{3});
}

TEST_F(CharacterFilterTest, EpisodeRowsFollowTheSmallestIdOfEachUnit) {
    // The repeated 5 and the unknown 404 are dropped. Unit 2 comes first because its smallest id,
    // 2, is below unit 1's smallest, 3.
    const auto rows = EpisodeCharacterListView::GetCharacterCellModel({5, 2, 3, 5, 404});
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[0].Unit->Name, "Two");
    EXPECT_EQ(rows[1].Characters, (std::vector{CharacterMaster::Get(3), CharacterMaster::Get(5)}));
}

} // namespace
} // namespace Zav
