/*
 * Checks the game's texts, which come from a built-in list and can be replaced by rows of a table.
 * A replacement that cannot be filled with the given values is logged, and the built-in text is
 * used in its place.
 */
#include "shared/DefinedGameTextType.h"

#include "engine/core/Log.h"
#include "shared/masters/OverrideDefinedGameTextMaster.h"
#include "tests/shared/TableTest.h"

#include <fstream>

using namespace Shared;

namespace {

class DefinedGameTextTypeTest : public TableTest {};

// Passes the value five times, so a text may use the placeholders 0 to 4. An empty result counts
// as a failure too.
template <class T> bool CanBeFilledWith(const T& value, const std::string& text) {
    try {
        return !Format(text, value, value, value, value, value).empty();
    } catch (const Error&) {
        return false;
    }
}

TEST_F(DefinedGameTextTypeTest, TheServerCanChangeTheWording) {
    EXPECT_EQ(ToText(DefinedGameTextType::AlarmEveryDay), "Every day");
    EXPECT_EQ(Format("[{0}]", DefinedGameTextType::Close), "[Close]");
    EXPECT_EQ(ToText(DefinedGameTextType::Nothing), "");
    EXPECT_EQ(GetText("NoSuchText"), std::nullopt);

    Fill<OverrideDefinedGameTextMaster>(
        R"([{"Key": "AlarmEveryDay", "Text": "Daily"}, {"Key": "Fresh", "Text": "!"}])");
    EXPECT_EQ(ToText(DefinedGameTextType::AlarmEveryDay), "Daily");
    // A row may also bring in a key that the built-in list does not have.
    EXPECT_EQ(GetText("Fresh"), "!");
}

TEST_F(DefinedGameTextTypeTest, WordingWithTooManyPlaceholdersFallsBack) {
    std::string logged;
    Log::SetListener([&](LogLevel, std::string_view message) { logged += message; });
    Fill<OverrideDefinedGameTextMaster>(
        R"([{"Key": "EndAt", "Text": "{0} to {1}"}, {"Key": "AmountFormat", "Text": "{0"},
                                            {"Key": "XTimes", "Text": "{0} times"}])");
    // One value cannot fill {1}, and "{0" in the next row is malformed. Both fall back, while the
    // valid "{0} times" is used.
    EXPECT_EQ(Format(DefinedGameTextType::EndAt, "May"), "Up to May");
    EXPECT_EQ(Format(DefinedGameTextType::AmountFormat, 4), "×4");
    EXPECT_EQ(Format(DefinedGameTextType::XTimes, 3), "3 times");
    // The listener refers to a local variable, so it must be removed before the test ends.
    Log::SetListener({});
    EXPECT_THAT(logged, testing::AllOf(testing::HasSubstr("EndAt"), testing::HasSubstr("AmountFormat"),
                                       testing::Not(testing::HasSubstr("XTimes"))));
}

TEST_F(DefinedGameTextTypeTest, EveryWordingCanBeFilled) {
    std::ifstream file("assets/Texts.txt");
    int count = 0;
    for (std::string line; std::getline(file, line); ++count) {
        auto text = GetText(line.substr(0, line.find(':')));
        ASSERT_TRUE(text) << line;
        // A format made for dates may refuse a number and the other way round, so one of the two
        // is enough.
        EXPECT_TRUE(CanBeFilledWith(DateTime(2026, 2, 1), *text) || CanBeFilledWith(7, *text)) << line;
    }
    // A file that cannot be opened gives no lines, and without this check the test would pass.
    EXPECT_GT(count, 1000);
}

} // namespace
