/*
 * Checks the JSON reader: how a text is merged into a filled record, which spellings of texts and
 * numbers are accepted, and what is refused. Typed values go through ReadJson, which changes an
 * existing object, or FromJson, which returns a new one; documents without a fixed type go through
 * JsonValue. Refusals are expected as WireError on both ways.
 */
#include "engine/wire/Json.h"

#include "engine/wire/JsonValue.h"
#include "tests/engine/wire/Samples.h"

#include <gtest/gtest.h>

using namespace samples;

namespace {

TEST(JsonTest, OverwritesExactlyTheMembersThatTheTextNames) {
    Everything all = MakeEverything();
    // Point "new" gets y 5 and the default x of 1, and the list [9] overwrites just the first of
    // three numbers. The map is replaced as a whole, so its old entries vanish.
    ReadJson(R"({ "unknown": [{"a": [1, 2]}, null, "x", false], "byName": {"new": {"y": 5}}, "shared": {"x": 21},
                  "tree": {"name": "other"}, "place": {"y": 3}, "fixed": [9], "single": 10 })",
             all);
    Everything expected = MakeEverything();
    expected.byName = {{"new", {1, 5}}};
    expected.shared->x = 21;
    expected.tree.name = "other";
    expected.place.y = 3;
    expected.fixed[0] = 9;
    expected.single = 10;
    EXPECT_EQ(ToJson(all), ToJson(expected));
}

TEST(JsonTest, TextsAreReadInEverySpelling) {
    // d83d with de00 is a surrogate pair for one character. A half without its partner becomes
    // U+FFFD, and the escape behind it is still read by itself, so d83d with 0041 gives U+FFFD and
    // then A.
    for (auto [json, text] : std::initializer_list<std::pair<std::string_view, std::string_view>>{
             {R"("\"\\\/\b\f\n\r\t")", "\"\\/\b\f\n\r\t"},
             {R"("\u00e9\u65E5")", "é日"},
             {R"("\ud83d\ude00")", "😀"},
             {R"("\ud83d")", "\uFFFD"},
             {R"("\ude00x")", "\uFFFDx"},
             {R"("\ud83d\n")", "\uFFFD\n"},
             {R"("\ud83d\u0041")", "\uFFFDA"},
             {R"("\ud83d\ud83d\ude00")", "\uFFFD😀"},
         })
        EXPECT_EQ(FromJson<std::string>(json), text) << json;
}

TEST(JsonTest, NumbersAreReadInEverySpelling) {
    EXPECT_EQ(FromJson<int>(" 5.0 "), 5);
    EXPECT_EQ(FromJson<int>("1E3"), 1000);
    EXPECT_EQ(FromJson<double>("-12.5e-1"), -1.25);
    // Numbers too small for the type become zero, whereas 1e999, too large for a double, is
    // refused below.
    EXPECT_EQ(FromJson<double>("1e-400"), 0);
    EXPECT_EQ(FromJson<float>("1e-60"), 0);
    EXPECT_EQ(FromJson<Fruit>("\"Plum\""), Fruit::Plum);
    EXPECT_EQ(FromJson<Fruit>("77"), Fruit(77));
    for (float number : {1e-45f, 3.4028235e38f, 16777217.f, 1.17549435e-38f, 0.3f, -7.0385313e-26f})
        EXPECT_EQ(FromJson<float>(ToJson(number)), number);
    // JSON has no spelling for NaN and infinity, so both become null; minus zero keeps its sign.
    EXPECT_EQ(ToJson(std::vector<double>{NAN, INFINITY, -0.0}), "[null,null,-0]");
}

TEST(JsonTest, DamagedTextIsRefused) {
    for (auto text :
         {"",    "{",    "[1 2]",   "[,]",       "[1,,2]",      "{\"x\" 1}",       "{x:1}", "{\"x\":1]", "nul",
          "tru", "+1",   "1..2",    "-",         "- 1",         "1e999",           "NaN",   "-inf",      "0x10",
          "\"",  "\"\\", "\"\\q\"", "\"\\u12\"", "\"\\u12g4\"", "\"\\ud83d\\u1\"", "1 2",   "[1]]",      "\xff"})
        EXPECT_THROW(JsonValue::Parse(text), WireError) << text;
    EXPECT_THROW(FromJson<int>("5.5"), WireError);
    EXPECT_THROW(FromJson<int>("3000000000"), WireError);
    EXPECT_THROW(FromJson<uint8_t>("-1"), WireError);
    EXPECT_THROW(FromJson<uint64_t>("18446744073709551616"), WireError);
    EXPECT_THROW(FromJson<int64_t>("9223372036854775808"), WireError);
    // A map whose keys are not texts is a list of pairs, and [1] is no pair.
    EXPECT_THROW((FromJson<std::map<int, int>>("[[1]]")), WireError);
}

TEST(JsonTest, FreeJsonKeepsItsOrder) {
    // A comma before a closing bracket is accepted here, unlike the lone one in [,].
    auto value =
        JsonValue::Parse(R"({"Sound": {"Volume": "80%", "Balance": 3}, "Display": {}, "List": [true, null,],})");
    const auto& members = value.As<JsonValue::Object>();
    std::string order;
    for (auto& [name, member] : members)
        order += name + " ";
    ASSERT_EQ(order, "Sound Display List ");
    const JsonValue& sound = members[0].second;
    const JsonValue &volume = sound.As<JsonValue::Object>().at(0).second,
                    &balance = sound.As<JsonValue::Object>().at(1).second;
    EXPECT_EQ(volume.As<std::string>(), "80%");
    EXPECT_EQ(balance.As<double>(), 3);
    EXPECT_FALSE(balance.If<std::string>());
    EXPECT_THROW(sound.As<JsonValue::List>(), WireError);
    EXPECT_EQ(members[2].second.As<JsonValue::List>().size(), 2u);
}

} // namespace
