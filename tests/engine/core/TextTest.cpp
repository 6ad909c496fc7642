/*
 * Checks the text helpers on UTF-8 strings that mix characters of one to four bytes, and then the
 * key that sorts titles. Positions and lengths are counted in characters or in 16-bit units, not
 * in bytes. The helpers are plain functions, so no application has to run.
 */
#include "engine/core/Text.h"

#include "engine/core/Collation.h"

#include <algorithm>
#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

TEST(TextTest, CountsAndCutsByCharacters) {
    std::string text = "aあ🎉é";
    EXPECT_EQ(CountCharacters(text), 4u);
    EXPECT_EQ(Substring(text, 1, 2), "あ🎉");
    EXPECT_EQ(Substring(text, 3), "é");
    EXPECT_EQ(Substring(text, 9, 2), "");

    // The emoji takes two units and the others one each: 1 + 1 + 2 + 1 = 5.
    EXPECT_EQ(CountUnits(text), 5u);
    EXPECT_EQ(CutToUnits(text, 4), "aあ🎉");
    EXPECT_EQ(CutToUnits(text, 3), "aあ"); // never half an emoji
    EXPECT_EQ(CutToUnits(text, 99), text);
}

TEST(TextTest, RepairsBrokenTexts) {
    EXPECT_EQ(RepairUtf8("ok あ🎉"), "ok あ🎉");
    EXPECT_EQ(RepairUtf8("a\xFF\xE3\x81"), "a\uFFFD\uFFFD");               // no such byte; a character cut short
    EXPECT_EQ(RepairUtf8("\xED\xA0\x80").find('\xED'), std::string::npos); // half of a pair from 16-bit text
    EXPECT_EQ(CountCharacters("\xE3\x81"), 1u);
}

TEST(TextTest, ChangesLetters) {
    EXPECT_EQ(ToUpper("Straße é あ"), "STRASSE É あ");
    EXPECT_EQ(ToLower("MIX É"), "mix é");
    EXPECT_EQ(ToHalfWidth("Ａ０９　Ｚａｚ！あ"), "A09　Zaz！あ");
    EXPECT_TRUE(ContainsIgnoringCase("About FEVER mode", "fever M"));
    EXPECT_FALSE(ContainsIgnoringCase("About", "boot"));
}

TEST(TextTest, SplitsAndTrims) {
    EXPECT_EQ(Trim(" \t　あ い　\n"), "あ い");
    EXPECT_EQ(Trim("　 "), "");
    EXPECT_THAT(Split("a、、b、", "、"), ElementsAre("a", "", "b", ""));
    EXPECT_THAT(Split("", ","), ElementsAre(""));
    EXPECT_THAT(Split("ab", ""), ElementsAre("ab"));
    EXPECT_EQ(Replace("a\r\nb\r\n", "\r\n", "\n"), "a\nb\n");
    // The search goes on behind the replacement: the first two letters become "a" and the third
    // stays. Scanning the result again would give "a".
    EXPECT_EQ(Replace("aaa", "aa", "a"), "aa");
    EXPECT_EQ(Replace("ab", "", "x"), "ab");
}

TEST(CollationTest, SortsAsAJapaneseReaderExpects) {
    const std::vector<std::string> sorted = {"",       "10",   "2番", "apple", "Banana", "cherry", "アイス",
                                             "いちご", "ウミ", "か",  "が",    "カキ",   "漢字"};
    auto shuffled = sorted;
    std::reverse(shuffled.begin(), shuffled.end());
    std::ranges::sort(shuffled, {}, CollationKey);
    EXPECT_EQ(shuffled, sorted);
    // The titles differ in their 501st character, so a key cut to a fixed shorter length would
    // make them equal.
    std::string longTitle(500, 'x');
    EXPECT_LT(CollationKey(longTitle + "a"), CollationKey(longTitle + "b"));
}

} // namespace
