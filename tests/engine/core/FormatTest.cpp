/*
 * Pins down the text that Format, Join, ToString and ToJapaneseString make of patterns and values.
 * Tables of made and expected texts go through Check, which compares them pair by pair. Separate
 * tests cover the choice between the sections of a pattern and the Error that a malformed pattern
 * raises.
 */
#include "engine/core/Format.h"

#include "engine/core/Error.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

struct Case {
    std::string made;
    std::string expected;
};

// The texts are made while the caller builds the list, so an Error in one case ends the test
// before anything is compared. A mere mismatch does not stop the loop.
void Check(std::initializer_list<Case> cases) {
    for (auto& [made, expected] : cases)
        EXPECT_EQ(made, expected);
}

// Fruit is declared with ENUM and is written by name, as Pear; Plain is an ordinary enum and is
// written as its number, 7.
ENUM(Fruit, Apple = 1, Pear);
enum class Plain { First = 7 };

// Width counts characters, not bytes: {0,5} puts three spaces before あい, and 12345 overflows {1,4}
// uncut. An empty optional leaves nothing. In {0:day|days} the value 1 takes the first word and 0
// the second; the string "1" counts as 1.
TEST(FormatTest, FillsPatterns) {
    Check({
        {Format("premium_card_{0:D9}", 100010001), "premium_card_100010001"},
        {Format("ondemand/{0}/{1}_{2:000000000}_{3}{4}", "card", "icon", 1234u, '1', ".png"),
         "ondemand/card/icon_000001234_1.png"},
        {Format("{0,0:D3}_{1,1:D2}", 12, 3), "012_03"},
        {Format("[{0,5}|{0,-5}|{1,4}]", "あい", 12345), "[   あい|あい   |12345]"},
        {Format("{{Offset: {0}, Time: {1:#,0.0}}}", 1, 2345.25f), "{Offset: 1, Time: 2,345.3}"},
        {Format("PickupSelectTips_{0}_{{0:00}}.jpg", 5), "PickupSelectTips_5_{0:00}.jpg"},
        {Format("{0} {1} {2}", Fruit::Pear, Plain::First, true), "Pear 7 True"},
        {Format("{0}|{1}|{2:00}", std::optional<int>(), std::optional(Fruit::Apple), std::optional(5)), "|Apple|05"},
        {Format("{0:MMM}.", std::string("Feb")), "Feb."},
        {Format("no place"), "no place"},
        {Format("{0} {0:day|days}, {1} {1:|more }{2:song|songs}", 1, 0, "1"), "1 day, 0 more song"},
        {Join(std::vector{1, 2, 3}), "1,2,3"},
        {Join(std::vector<std::string>{"a", "", "b"}, " / "), "a /  / b"},
    });
}

// Halves go away from zero, so 12.25 becomes 12.3 and 0.125 becomes 13%. The sign is not one of
// the two digits of D2, hence -05. In '#'0\0 the quoted # and the escaped 0 are literal, so 5
// gives #50.
TEST(FormatTest, WritesNumbers) {
    Check({
        {Format("{0:D8}", 42), "00000042"},
        {Format("{0:D2}", -5), "-05"},
        {Format("{0:00000}", 1234567), "1234567"},
        {Format("{0:#,##0}", 1234567), "1,234,567"},
        {Format("{0:#,##0}", 0), "0"},
        {Format("{0:#,0}", 999), "999"},
        {Format("{0:N0}", -123456789012), "-123,456,789,012"},
        {Format("{0:N1}", 1234.56), "1,234.6"},
        {Format("+{0:F1}%", 12.25f), "+12.3%"},
        {Format("{0:f1}", 3), "3.0"},
        {Format("{0:0.00}MB", 0.005), "0.01MB"},
        {Format("{0:0.000}%", 2.0125f), "2.013%"},
        {Format("{0:0}", 49.6f), "50"},
        {Format("{0:0}", 0.4), "0"},
        {Format("{0:0.0#}", 1 + 166 * 0.001), "1.17"},
        {Format("{0:0.0#}", 3.5f), "3.5"},
        {Format("{0:0.0#}", 2), "2.0"},
        {Format("{0:P0} {0:0.0%}", 0.125), "13% 12.5%"},
        {Format("{0:X2}{1:X2}{2:x}", 255, 7, 171), "FF07ab"},
        {ToString(9.995, "0.00"), "10.00"},
        {ToString(0.0004f, "0.000"), "0.000"},
        {ToString(uint64_t(18446744073709551615u)), "18446744073709551615"},
        {ToString(INT64_MIN), "-9223372036854775808"},
        {ToString(5, "'#'0\\0"), "#50"},
    });
}

TEST(FormatTest, ChoosesTheSectionBySignOfWhatIsShown) {
    for (auto [value, expected] :
         {std::pair(1.5f, "+1.5"), {-0.25f, "-0.3"}, {0, "0.0"}, {0.04f, "0.0"}, {-0.04f, "0.0"}})
        EXPECT_EQ(ToString(value, "+0.0;-0.0;0.0"), expected);
    for (auto [value, expected] : {std::pair(3, "+3"), {-3, "-3"}, {0, "+0"}})
        EXPECT_EQ(ToString(value, "+0;-0;+0"), expected);
    // Without sections, a negative value that rounds to zero loses its minus sign.
    EXPECT_EQ(ToString(-0.04, "0.0"), "0.0");
    // An empty second section falls back to the first one, with a minus sign in front.
    EXPECT_EQ(ToString(-2, "0;;none"), "-2");
    EXPECT_EQ(ToString(0, "0;;none"), "none");
}

// 0.1 + 0.2 is slightly more than 0.3 as a double, yet 0.3 is expected. Whole numbers must keep
// all their digits, as 4503599627370497 does, and 1e20 is written without an exponent.
TEST(FormatTest, HidesRoundingNoise) {
    Check({
        {ToString(180.f), "180"},
        {ToString(145.5f), "145.5"},
        {ToString(0.0035f * 100), "0.35"},
        {ToString(0.07 * 100), "7"},
        {ToString(0.1 + 0.2), "0.3"},
        {ToString(1.f / 3), "0.3333333"},
        {ToString(-0.00001), "-0.00001"},
        {ToString(16777215.f), "16777215"},
        {ToString(4503599627370497.0), "4503599627370497"},
        {ToString(1e20), "100000000000000000000"},
        {ToString(0.f / 1), "0"},
        {ToString(std::numeric_limits<float>::quiet_NaN(), "0.0"), "NaN"},
    });
}

TEST(FormatTest, WritesTimes) {
    // Month, day, hour, minute and second have one digit each, so that padded and unpadded
    // patterns differ. The last argument is in milliseconds: 70 appears as .0700000.
    DateTime time(2026, 2, 1, 8, 5, 9, 70);
    Check({
        {Format("({0:yyyy/MM/dd HH:mm})", time), "(2026/02/01 08:05)"},
        {Format("{0:yy/M/d H:mm}", time), "26/2/1 8:05"},
        {Format("{0:yy/MM/dd}\n{0:HH:mm}", time), "26/02/01\n08:05"},
        {Format("{0:yyyyMMdd}", time), "20260201"},
        {Format("{0:MMM}.", time), "Feb."},
        {Format("{0:o}", time), "2026-02-01T08:05:09.0700000"},
        {ToString(time), "2026/02/01 8:05:09"},
        {ToString(time, "MM/dd（ddd）\nHH:mm"), "02/01（Sun）\n08:05"},
        {ToJapaneseString(time, "M月d日(ddd)"), "2月1日(日)"},
        {Format("{0:mm\\:ss}", TimeSpan::FromSeconds(3605.9)), "00:05"},
        {ToString(TimeSpan::FromHours(27.5), "hh':'mm':'ss"), "03:30:00"},
        {ToString(TimeSpan::FromHours(-27.5)), "-1.03:30:00"},
    });
}

TEST(FormatTest, ErrorsDescribeAMalformedPattern) {
    // Returns the message of the Error, or a text that starts with "no error", which the check for
    // "the" below rejects. Other exceptions are not caught.
    auto errorOf = [](auto make) -> std::string {
        try {
            return "no error, but " + make();
        } catch (const Error& error) {
            return error.what();
        }
    };
    EXPECT_EQ(errorOf([] { return Format("a {1}", 5); }), "the pattern \"a {1}\" asks for more values than there are");
    for (const char* pattern : {"{0", "0}", "{}", "{x}", "{0,}", "{0 }", "{-1}", "{", "{0:2}", "{0:Q1}", "{0:'0}"})
        EXPECT_TRUE(errorOf([&] { return Format(pattern, 5); }).starts_with("the")) << pattern;
    // MMM is accepted above, but MMMM is refused.
    EXPECT_THROW(ToString(DateTime(), "yyyy MMMM"), Error);
}

} // namespace
