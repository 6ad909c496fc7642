/*
 * Tests small helpers on their own: numbers written into labels, sort directions, sets of toggles
 * that act as tabs, and functions that split, combine and sort lists. The label and toggle tests
 * need the fixture, because they create game objects and let frames run.
 */
#include "client/app/extensions/EnumerableExtensions.h"
#include "client/app/extensions/NumberExtensions.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/extensions/ToggleExtensions.h"
#include "tests/support/ShellTest.h"

namespace Zav {
namespace {

using ExtensionsTest = ShellTest;

TEST_F(ExtensionsTest, NumbersAsPeopleReadThem) {
    auto& text = GameObject::CreateRect("Text").AddComponent<Label>();
    // The smallest int has no positive counterpart, so code that negates the number before writing
    // its digits would overflow on the last case.
    for (auto [number, addPlus, expected] :
         std::initializer_list<std::tuple<int, bool, const char*>>{{0, false, "0"},
                                                                   {0, true, "+0"},
                                                                   {1234567, true, "+1234567"},
                                                                   {-5, true, "-5"},
                                                                   {INT32_MIN, false, "-2147483648"}}) {
        SetInt(text, number, addPlus);
        EXPECT_EQ(text.Text(), expected);
    }
    // A float is cut towards zero, not rounded down: -2.9 becomes -2.
    SetInt(text, -2.9f);
    EXPECT_EQ(text.Text(), "-2");
    EXPECT_EQ(ToCommaString(1234567), "1,234,567");
    // 1,572,864 is 1.5 * 1024 * 1024, so a megabyte is counted as 1,048,576 bytes.
    EXPECT_EQ(ToMB(1'572'864), "1.50MB");
    EXPECT_EQ(GetNext(SortDirection::Descending, 1), SortDirection::Ascending);
    // Negative steps beyond the range wrap round too.
    EXPECT_EQ(GetNext(SortDirection::Ascending, -3), SortDirection::Descending);
    // The mean is 2.5 and the squared distances add up to 5. Dividing by all four values gives
    // 1.25; dividing by three would give 1.67.
    EXPECT_FLOAT_EQ(GetVariance({1, 2, 3, 4}), 1.25f);
}

TEST_F(ExtensionsTest, ANumberCountsUpAndJumpsToItsEndWhenCanceled) {
    auto& text = GameObject::CreateRect("Text").AddComponent<Label>();
    CancellationSource source;
    auto count = PlayRaiseDurationTimeAsync(text, 1000, {.duration = 1, .digit = 4, .prefix = "x"}, source.Token());
    RunFrames(30);
    // Thirty frames are about half of the one-second count, so the number is near 500. Four fixed
    // digits make the comparison of texts agree with that of numbers.
    EXPECT_GT(text.Text(), "x0400");
    EXPECT_LT(text.Text(), "x0600");
    EXPECT_GT(text.transform().LocalScale().x, 1.1f);
    // Canceling ends the task, but first writes the final number and puts the enlarged label back
    // to its normal scale.
    source.Cancel();
    RunFrames(2);
    EXPECT_TRUE(count.IsDone());
    EXPECT_EQ(text.Text(), "x1000");
    EXPECT_EQ(text.transform().LocalScale().x, 1);
}

TEST_F(ExtensionsTest, TogglesAreTabs) {
    Toggles toggles;
    std::vector<Ptr<GameObject>> contents;
    for (int i = 0; i < 3; ++i) {
        toggles.push_back(GameObject::CreateRect("Toggle").AddComponent<Toggle>());
        contents.push_back(GameObject::CreateRect("Content"));
    }
    EXPECT_EQ(GetOnIndex(toggles), -1);
    // Toggle 1 is turned on silently before anyone listens, yet the listener still receives 1
    // first and then the change to 2.
    ResetTogglesWithoutNotify(toggles, 1);
    std::vector<int> selected;
    auto listening = OnSelectChanged(toggles).Subscribe([&](int index) { selected.push_back(index); });
    SetTabContent(toggles, false, contents);
    ResetToggles(toggles, 2);
    EXPECT_EQ(selected, (std::vector{1, 2}));
    EXPECT_EQ(GetOnIndex(toggles), 2);
    for (int i = 0; i < 3; ++i)
        EXPECT_EQ(contents[size_t(i)]->IsActive(), i == 2);
}

TEST_F(ExtensionsTest, ListsInParts) {
    using Lists = std::vector<std::vector<int>>;
    EXPECT_EQ(CreateCombination(std::vector{1, 2, 3}, 2), (Lists{{1, 2}, {1, 3}, {2, 3}}));
    // Choosing nothing has one result, the empty combination; choosing three of two has none.
    EXPECT_EQ(CreateCombination(std::vector{1, 2}, 0), Lists{{}});
    EXPECT_EQ(CreateCombination(std::vector{1, 2}, 3), Lists{});
    EXPECT_EQ(Chunk(std::vector{1, 2, 3, 4, 5}, 2), (Lists{{1, 2}, {3, 4}, {5}}));
    EXPECT_EQ(Chunk(std::vector{1}, 0), Lists{});
    // Only the tens are compared. Equal keys keep their input order even when descending, so 20
    // stays before 21.
    EXPECT_EQ(OrderBy(
                  std::vector{11, 20, 12, 21}, [](int i) { return i / 10; }, SortDirection::Descending),
              (std::vector{20, 21, 11, 12}));
}

} // namespace
} // namespace Zav
