/*
 * Checks what is particular to MessagePack: the forms of numbers, announced lengths, use of
 * memory, repeated keys, messages written and read by hand, display as JSON, and dates at the ends
 * of their range. Much of the input is spelled in hex, which allows forms that the writer would
 * not choose. A MessagePackReader moves through its message from value to value, so the order of
 * its calls has to follow the order of writing.
 */
#include "engine/wire/MessagePack.h"

#include "engine/wire/MessagePackToJson.h"
#include "tests/engine/wire/Hex.h"
#include "tests/engine/wire/Samples.h"

#include <gtest/gtest.h>

using namespace samples;

namespace {

TEST(MessagePackTest, NumbersAreReadFromEveryForm) {
    // The same two numbers in growing widths: cc to cf are unsigned, d0 to d3 signed. Only the
    // value has to fit the target, so even the eight-byte 5 is read as int8_t.
    for (auto [hex, number] :
         std::initializer_list<std::pair<std::string_view, double>>{{"05", 5},
                                                                    {"fb", -5},
                                                                    {"cc 05", 5},
                                                                    {"cd 00 05", 5},
                                                                    {"ce 00 00 00 05", 5},
                                                                    {"cf 00 00 00 00 00 00 00 05", 5},
                                                                    {"d0 fb", -5},
                                                                    {"d1 ff fb", -5},
                                                                    {"d2 ff ff ff fb", -5},
                                                                    {"d3 ff ff ff ff ff ff ff fb", -5}}) {
        SCOPED_TRACE(hex);
        EXPECT_EQ(FromMessagePack<double>(Bytes(hex)), number);
        EXPECT_EQ(FromMessagePack<float>(Bytes(hex)), number);
        EXPECT_EQ(FromMessagePack<int64_t>(Bytes(hex)), number);
        EXPECT_EQ(FromMessagePack<int8_t>(Bytes(hex)), number);
        if (number < 0)
            EXPECT_THROW(FromMessagePack<uint64_t>(Bytes(hex)), WireError);
    }
    EXPECT_EQ(FromMessagePack<float>(Bytes("cb 3f f8 00 00 00 00 00 00")), 1.5f);
    EXPECT_EQ(FromMessagePack<double>(Bytes("ca 3f c0 00 00")), 1.5);
    // A double cannot hold 2^64 - 1; the number and the literal both round to 2^64. An int64_t
    // must not round and throws.
    EXPECT_EQ(FromMessagePack<double>(Bytes("cf ff ff ff ff ff ff ff ff")), 18446744073709551615.0);
    EXPECT_THROW(FromMessagePack<int64_t>(Bytes("cf ff ff ff ff ff ff ff ff")), WireError);
}

TEST(MessagePackTest, AGreatLengthNeedsAGreatMessage) {
    // The headers announce arrays, maps, texts, bytes and extensions far longer than what follows.
    // A reader that reserved the announced count before looking at the rest would ask for
    // gigabytes.
    for (auto hex : {"dd ff ff ff ff", "dd 7f ff ff ff 00 00", "df 7f ff ff ff 00 00", "db ff ff ff ff 00",
                     "c6 ff ff ff ff 00", "c9 ff ff ff ff 00 00"}) {
        SCOPED_TRACE(hex);
        EXPECT_THROW(FromMessagePack<std::vector<Everything>>(Bytes(hex)), WireError);
        EXPECT_THROW((FromMessagePack<std::map<int, Everything>>(Bytes(hex))), WireError);
        EXPECT_THROW(FromMessagePack<std::string>(Bytes(hex)), WireError);
        EXPECT_THROW(FromMessagePack<std::vector<uint8_t>>(Bytes(hex)), WireError);
        // 91 is an array of one element, for which the empty tuple has no place. Skipping that
        // element must notice the missing bytes too.
        EXPECT_THROW(FromMessagePack<std::tuple<>>("\x91" + Bytes(hex)), WireError); // skipped
    }
}

TEST(MessagePackTest, LongListsOfShortOldRecordsAreRead) {
    MessagePackWriter out;
    out.WriteArray(50'000);
    // Three elements fill flag, tiny and huge; the other fields keep their defaults. A few bytes
    // thus grow into a whole Everything, and the limit on memory that the next test expects must
    // leave room for this.
    for (int i = 0; i < 50'000; ++i)
        WriteMessagePack(out, std::tuple(true, 0, i));
    auto read = FromMessagePack<std::vector<Everything>>(out.Message());
    ASSERT_EQ(read.size(), 50'000u);
    EXPECT_EQ(read.front().huge, 0u);
    EXPECT_EQ(read.back().huge, 49'999u);
}

// One million ints in memory, though a single byte, the empty array 90, is enough to stand for it
// in a message.
struct Large {
    std::array<int, 1'000'000> numbers{};
    FIELDS(numbers)
};

TEST(MessagePackTest, ManyEmptyRecordsCannotExhaustTheMemory) {
    // dc 03 e8 announces 1000 elements and 1000 empty records follow, so the count agrees with the
    // length of the message. With ints of four bytes these 1003 bytes would become about 4 GB,
    // which only a limit on the memory itself can stop.
    std::string message = "\xdc\x03\xe8" + std::string(1000, '\x90');
    EXPECT_THROW(FromMessagePack<std::vector<Large>>(message), WireError);
    EXPECT_THROW(FromMessagePack<std::vector<std::shared_ptr<Large>>>(message), WireError);
    EXPECT_THROW(FromMessagePack<std::deque<Large>>(message), WireError);
}

TEST(MessagePackTest, ReadingReplacesListsMapsAndSharedRecords) {
    Everything all = MakeEverything();
    // Keeping the old point alive prevents its address from being used again, so a different
    // pointer below proves that a new point was made.
    std::shared_ptr<Point> held = all.shared;
    std::string message = ToMessagePack(MakeEverything());
    ReadMessagePack(message, all);
    EXPECT_EQ(ToMessagePack(all), message);
    EXPECT_NE(all.shared, held);
}

TEST(MessagePackTest, TheLastOfTwoEqualKeysCounts) {
    using Map = OrderedMap<int, Point>;
    // Key 1 comes first with {5, 6} and again with only x = 7. The result is {7, 2} and not {7,
    // 6}: the later value starts from the defaults, while the key keeps its first place.
    EXPECT_EQ(FromMessagePack<Map>(Bytes("83 01 92 05 06 02 90 01 91 07")), (Map{{1, {7, 2}}, {2, {}}}));
}

TEST(MessagePackTest, HandMadeMessages) {
    MessagePackWriter out;
    // The count is written before the elements, and exactly three values have to follow.
    out.WriteArray(3);
    out.WriteInteger(-566098079);
    WriteMessagePack(out, std::tuple(std::string("key"), std::vector<uint8_t>{1, 2, 3}));
    out.WriteExtension(5, "four");
    std::string message = out.Take();

    MessagePackReader in(message);
    EXPECT_EQ(in.ReadArray(), 3u);
    EXPECT_EQ(in.ReadInteger<int32_t>(), -566098079);
    // The copy has a position of its own, so showing the second element leaves `in` in front of
    // it.
    MessagePackReader again = in;
    EXPECT_EQ(MessagePackToJson(again), R"(["key","3 bytes"])");
    std::tuple<std::string, std::vector<uint8_t>> arguments;
    ReadMessagePack(in, arguments);
    EXPECT_EQ(std::get<0>(arguments), "key");
    EXPECT_EQ(in.Next(), MessagePackReader::Form::Extension);
    EXPECT_EQ(in.ReadExtension().bytes, "four");
    EXPECT_TRUE(in.AtEnd());
    EXPECT_THROW(in.Next(), WireError);
}

TEST(MessagePackTest, AnyMessageCanBeShownInALog) {
    // In the third row the last key is an empty array, which cannot be a JSON name and is shown as
    // "?". In the fourth, extension ff is a timestamp and shown as a date, while extension 7 is
    // only described.
    for (auto [hex, text] : std::initializer_list<std::pair<std::string_view, std::string_view>>{
             {"c0", "null"},
             {"93 c3 ca 3f c0 00 00 a1 61", R"([true,1.5,"a"])"},
             {"83 05 90 a1 62 80 90 ff", R"({"5":[],"b":{},"?":-1})"},
             {"92 d6 ff 00 00 00 01 d4 07 01", R"(["1970-01-01T00:00:01.0000000","extension 7 of 1 bytes"])"},
         }) {
        std::string message = Bytes(hex);
        MessagePackReader in(message);
        EXPECT_EQ(MessagePackToJson(in), text) << hex;
    }
    std::string deep(1'000'000, '\x91');
    // The zero is the innermost element and completes the message, so depth is the only reason
    // left for the error.
    MessagePackReader in(deep += '\0');
    EXPECT_THROW(MessagePackToJson(in), WireError);
}

TEST(MessagePackTest, SkippingIsNotLimitedInDepth) {
    // With one call for each level, ten million levels would overflow the stack; Skip has to
    // manage without such recursion.
    std::string deep(10'000'000, '\x91');
    MessagePackReader in(deep += '\0');
    in.Skip();
    EXPECT_TRUE(in.AtEnd());
}

TEST(MessagePackTest, DatesBeyondTheCalendarStopAtItsEnds) {
    // The twelve-byte timestamp has four bytes of nanoseconds and then signed seconds. The largest
    // and smallest possible seconds lie far outside of DateTime and are clamped.
    EXPECT_EQ(FromMessagePack<DateTime>(Bytes("c7 0c ff 00 00 00 00 7f ff ff ff ff ff ff ff")), DateTime::Max());
    EXPECT_EQ(FromMessagePack<DateTime>(Bytes("c7 0c ff 00 00 00 00 80 00 00 00 00 00 00 00")), DateTime());
    EXPECT_EQ(FromMessagePack<DateTime>(ToMessagePack(DateTime::Max())), DateTime::Max());
    // Refused are an extension type other than ff, a timestamp of two bytes, and one whose upper
    // 30 bits give 1073741823 nanoseconds, more than a second has.
    for (auto hex : {"d6 05 00 00 00 01", "d5 ff 00 01", "d7 ff ff ff ff ff 00 00 00 01"})
        EXPECT_THROW(FromMessagePack<DateTime>(Bytes(hex)), WireError) << hex;
}

} // namespace
