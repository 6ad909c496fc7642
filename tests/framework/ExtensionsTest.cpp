/*
 * Checks small helpers for text, numbers, enumerations, reflection, clocks and collections, mostly
 * by their edge cases. The tests are independent of each other except for the clocks, which are
 * shared by the whole program and must be set back. Sorting and Guest exist to give the name
 * lookups something to find.
 */
#include "framework/Reflection.h"
#include "framework/UnixTime.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/extensions/StringExtensions.h"
#include "framework/helpers/EnumHelper.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace Zarodor;
using namespace Zarodor::Extensions;

namespace {

ENUM(Sorting, ByDate NAMED("By Date"), ByName, None = -1)

struct Guest {
    std::string name;
    int level = 0;
    FIELDS(name, level)
};

} // namespace

TYPE_NAME(Guest)

namespace {

TEST(ExtensionsTest, LetterCase) {
    for (auto [camel, snake] :
         {std::pair("CamelToSnake", "camel_to_snake"), {"XMLParser", "x_m_l_parser"}, {"A", "a"}, {"", ""}})
        EXPECT_EQ(CamelToSnake(camel), snake);
    // The first character and the one after an underscore become capitals, and that underscore
    // goes. In "a__b" the second underscore is itself the character after the first, so it stays
    // and b remains small. An underscore at the end has nothing behind it and stays too.
    for (auto [snake, camel] :
         {std::pair("snake_to_camel", "SnakeToCamel"), {"abc_", "Abc_"}, {"a__b", "A_b"}, {"_abc", "_abc"}})
        EXPECT_EQ(SnakeToCamel(snake), camel);
}

TEST(ExtensionsTest, RichText) {
    EXPECT_EQ(SetColor("x", {1, 0, 0, 1}), "<color=#FF0000FF>x</color>");
    // A tag needs something between its brackets, so "<>" stays, and so does a bracket that is
    // never closed.
    EXPECT_EQ(RemoveRichTextTag("<b>bold</b> <> 1 < 2"), "bold <> 1 < 2");
    EXPECT_EQ(UnableRichText("<b>"), "<noparse><b></noparse>");
    // A name with a closing tag in it must not reach the markup behind.
    EXPECT_EQ(UnableRichText("</noparse><size=900>"), "<noparse><</noparse><noparse>/noparse><size=900></noparse>");
}

TEST(ExtensionsTest, Numbers) {
    // The last digit chooses the ending, except that 11, 12 and 113 take "th" because of their
    // last two digits.
    for (auto [number, text] : {std::pair(1, "1st"),
                                {2, "2nd"},
                                {3, "3rd"},
                                {11, "11th"},
                                {12, "12th"},
                                {21, "21st"},
                                {113, "113th"},
                                {0, "0th"},
                                {-1, "-1th"}})
        EXPECT_EQ(AddOrdinal(number), text);
    EXPECT_EQ(ToStringWithComma(1234567), "1,234,567");
    // "\r\n" is one break, and a break at the end leaves an empty last line.
    EXPECT_EQ(SplitByNewline("a\r\nb\n"), (std::vector<std::string>{"a", "b", ""}));
}

TEST(ExtensionsTest, EnumerationsAndMembersByName) {
    EXPECT_EQ(Helpers::EnumHelper::GetName(Sorting::ByDate), "By Date");
    EXPECT_EQ(Helpers::EnumHelper::GetName(Sorting::ByName), "ByName");
    EXPECT_EQ(Helpers::EnumHelper::GetValues<Sorting>(),
              (std::vector{Sorting::ByDate, Sorting::ByName, Sorting::None}));
    Guest guest{"Ilka", 7};
    Reflection::Source sources[] = {guest};
    // A member that does not exist is replaced by nothing, while braces without a name in them, as
    // below, stay in the text.
    EXPECT_EQ(Reflection::ReplaceValues("{Guest.name} is at {Guest.level}{Guest.age}!", sources), "Ilka is at 7!");
    EXPECT_EQ(Reflection::ReplaceValues("{\n}{Guest.level}", sources), "{\n}7");
}

TEST(ExtensionsTest, TheServersClockRunsOn) {
    const DateTime before = DateTime::UtcNow();
    const int64_t unixBefore = UnixTime::Now();
    DateTime::SetUtcNow(DateTime(2026, 1, 1));
    // The two clocks run together, so the date must be set first. Moving it by 2.7 seconds then
    // gives 1002.7, of which the whole seconds count.
    UnixTime::SetNow(1000);
    DateTime::SetUtcNow(DateTime(2026, 1, 1, 0, 0, 2, 700));
    EXPECT_EQ(UnixTime::Now(), 1002);
    DateTime::SetUtcNow(before); // tests that follow find the right time again
    // Comes after the date, since setting the date moves this clock as well.
    UnixTime::SetNow(unixBefore);
}

TEST(ExtensionsTest, Lists) {
    std::vector<std::string> words = {"a", "bb", "c", "dd", "eee"};
    auto length = [](const std::string& word) { return word.size(); };
    EXPECT_EQ(FirstIndexOf(words, [](auto& word) { return word.size() == 2; }), 1);
    EXPECT_EQ(MaxBy(words, length), "eee");
    EXPECT_EQ(MinBy(words, length), "a");
    EXPECT_EQ(MaxBy(std::vector<std::string>(), length), "");
    // Turns the order round, so that MaxBy finds the shortest word and MinBy the longest.
    const auto backwards = [](size_t a, size_t b) { return a < b ? 1 : a > b ? -1 : 0; };
    EXPECT_EQ(MaxBy(words, length, backwards), "a") << "the first of equal ones";
    EXPECT_EQ(MinBy(words, length, backwards), "eee");
    EXPECT_EQ(DistinctBy(words, length), (std::vector<std::string>{"a", "bb", "eee"}));
    // Takes "a" from the front and "eee" from the back, in whichever order the two calls run. The
    // checks below see the remaining bb, c and dd, for which 3 is the first invalid index.
    EXPECT_EQ(Dequeue(words) + Pop(words), "aeee");
    EXPECT_THROW(GetAndRemove(words, 3), std::out_of_range);
    EXPECT_EQ(Dump(words, "x"), "x[bb, c, dd]");
    EXPECT_EQ(Dump(words, "", length), "[2, 1, 2]");
    const auto [first, second] = Deconstruct<2>(words);
    EXPECT_EQ(first + second, "bbc");
    EXPECT_THROW(Deconstruct<4>(words), std::out_of_range);
    std::map<int, int> map{{1, 0}};
    // The key exists, so its 0 counts and the default is not used.
    EXPECT_EQ(GetOrDefault(map, 1, 7), 0);
    EXPECT_EQ(GetOrDefault(map, 2, 7), 7);
    EXPECT_FALSE(GetNullable(map, 2));
    EXPECT_FALSE(GetOrNull(map, 2));
    // The pointer leads into the map itself, so the stored value changes.
    ++*GetOrNull(map, 1);
    EXPECT_EQ(map.at(1), 1);
}

} // namespace
