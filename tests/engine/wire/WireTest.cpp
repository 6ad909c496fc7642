/*
 * Checks what MessagePack and JSON have in common: the exact forms of values, whole records there
 * and back, error texts, records of older and newer programs, fixed positions, hooks and the limit
 * of depth. A record is an array in MessagePack, where the position tells the field, and an object
 * in JSON, where the name does. ExpectForms compares with fixed forms in both directions, which
 * catches a change of format that a round trip would miss. ErrorOf turns an expected exception
 * into text that can be compared.
 */
#include "engine/core/Stream.h"
#include "engine/wire/Json.h"
#include "engine/wire/MessagePack.h"
#include "tests/engine/wire/Hex.h"
#include "tests/engine/wire/Samples.h"

#include <gmock/gmock.h>

// Tests that apply to both MessagePack and JSON.

using namespace samples;
using testing::HasSubstr;

namespace {

/// Calls `call`, and returns the text of the WireError that it throws.
template <class F> std::string ErrorOf(F call) {
    try {
        call();
    } catch (const WireError& error) {
        return error.what();
    }
    // Returned and not reported here, so that the caller's comparison fails with the expected text
    // beside it. Exceptions other than WireError pass through.
    return "no error";
}

// Writes `value` in both formats, compares the results, and reads the given forms back. T comes
// from the argument, so its exact type matters: 0.1f and 0.1 share their JSON but not their bytes.
// T needs operator==.
template <class T> void ExpectForms(const T& value, std::string_view messagePack, std::string_view json) {
    SCOPED_TRACE(json);
    EXPECT_EQ(Hex(ToMessagePack(value)), messagePack);
    EXPECT_EQ(ToJson(value), json);
    EXPECT_EQ(FromMessagePack<T>(Bytes(messagePack)), value);
    EXPECT_EQ(FromJson<T>(json), value);
}

TEST(WireTest, EveryKindHasItsForm) {
    ExpectForms(true, "c3", "true");
    ExpectForms(false, "c2", "false");

    // The value and not the C++ type decides the width: 127 fits in the first byte, 128 needs one
    // more byte and 256 two.
    ExpectForms(0, "00", "0");
    ExpectForms(127, "7f", "127");
    ExpectForms(128, "cc 80", "128");
    ExpectForms(256, "cd 01 00", "256");
    ExpectForms(65536, "ce 00 01 00 00", "65536");
    ExpectForms(int64_t(1) << 32, "cf 00 00 00 01 00 00 00 00", "4294967296");
    ExpectForms(UINT64_MAX, "cf ff ff ff ff ff ff ff ff", "18446744073709551615");
    // -32 is the lowest number that fits in a single byte; -33 takes d0 and another byte, even
    // from an int16_t.
    ExpectForms(int8_t(-32), "e0", "-32");
    ExpectForms(int16_t(-33), "d0 df", "-33");
    ExpectForms(-129, "d1 ff 7f", "-129");
    ExpectForms(-32769, "d2 ff ff 7f ff", "-32769");
    ExpectForms(INT64_MIN, "d3 80 00 00 00 00 00 00 00", "-9223372036854775808");
    ExpectForms(Fruit::Pear, "04", "4");

    // JSON gets the short digits that lead back to the same float, not the longer expansion of its
    // value as a double.
    ExpectForms(0.1f, "ca 3d cc cc cd", "0.1");
    ExpectForms(0.1, "cb 3f b9 99 99 99 99 99 9a", "0.1");
    ExpectForms(Vector2{1, -0.5f}, "92 ca 3f 80 00 00 ca bf 00 00 00", R"({"x":1,"y":-0.5})");

    ExpectForms(std::string("é\n"), "a3 c3 a9 0a", "\"é\\n\"");
    // The first byte has room for lengths up to 31, so 32 characters need d9 and a length byte,
    // hex 20. The inserted space separates that from the first character.
    ExpectForms(std::string(32, 'x'), "d9 20" + Hex(std::string(32, 'x')).insert(0, " "),
                '"' + std::string(32, 'x') + '"');
    ExpectForms(std::vector<uint8_t>{1, 255}, "c4 02 01 ff", "[1,255]");

    // JSON counts 100 ns steps from the year 1, MessagePack seconds from 1970. Whole seconds take
    // four bytes. With a fraction it is eight: 1 ms is 1000000 ns, shifted left by two bits gives
    // 3d0900. The year 1 lies before 1970 and needs the signed seconds of the twelve-byte form.
    ExpectForms(DateTime(1970, 1, 1, 0, 0, 1), "d6 ff 00 00 00 01", "621355968010000000");
    ExpectForms(DateTime(1970, 1, 1, 0, 0, 1, 1), "d7 ff 00 3d 09 00 00 00 00 01", "621355968010010000");
    ExpectForms(DateTime(), "c7 0c ff 00 00 00 00 ff ff ff f1 88 6e 09 00", "0");
    ExpectForms(TimeSpan(-1), "ff", "-1");

    ExpectForms(std::vector<int>{}, "90", "[]");
    ExpectForms(std::vector<int>{1, 2}, "92 01 02", "[1,2]");
    ExpectForms(std::set<int>{2, 1}, "92 01 02", "[1,2]");
    ExpectForms(std::deque<bool>{true}, "91 c3", "[true]");
    ExpectForms(std::array<int, 2>{1, 2}, "92 01 02", "[1,2]");
    // JSON names must be texts, so a map with other keys becomes a list of pairs. OrderedMap keeps
    // 2 in front of 1, whereas the set above is sorted.
    ExpectForms(OrderedMap<int, bool>{{2, true}, {1, false}}, "82 02 c3 01 c2", "[[2,true],[1,false]]");
    ExpectForms(std::map<std::string, int>{{"a", 1}, {"b", 2}}, "82 a1 61 01 a1 62 02", R"({"a":1,"b":2})");
    ExpectForms(OrderedMap<std::tuple<int, Fruit>, int>{{{1, Fruit::Plum}, 2}}, "81 92 01 05 02", "[[[1,5],2]]");

    ExpectForms(std::optional<int>(), "c0", "null");
    ExpectForms(std::optional<int>(0), "00", "0");
    ExpectForms(Point{3, 4}, "92 03 04", R"({"x":3,"y":4})");
    ExpectForms(std::pair(1, std::string("a")), "92 01 a1 61", R"([1,"a"])");
    ExpectForms(Shape(), "c0", "null");
    ExpectForms(Shape(Point{3, 4}), "92 00 92 03 04", R"([0,{"x":3,"y":4}])");
    ExpectForms(Shape(Circle{2}), "92 07 91 ca 40 00 00 00", R"([7,{"radius":2}])");
}

TEST(WireTest, AWholeRecordComesBackAndEveryCutIsNoticed) {
    std::string message = ToMessagePack(MakeEverything());
    std::string text = ToJson(MakeEverything());
    // Everything has no operator==, so its written forms are compared.
    EXPECT_EQ(ToJson(FromMessagePack<Everything>(message)), text);
    EXPECT_EQ(ToMessagePack(FromJson<Everything>(text)), message);
    EXPECT_EQ(FromJson<Everything>(text).text, MakeEverything().text);

    // Every shorter beginning must throw, the empty one included, and must not come back as a
    // partly filled record.
    for (size_t length = 0; length < message.size(); ++length)
        EXPECT_THROW(FromMessagePack<Everything>(std::string(message, 0, length)), WireError) << length;
    for (size_t length = 0; length < text.size(); ++length)
        EXPECT_THROW(FromJson<Everything>(std::string(text, 0, length)), WireError) << length;
    EXPECT_THROW(FromMessagePack<Everything>(message + '\0'), WireError);
    EXPECT_THROW(FromJson<Everything>(text + " 1"), WireError);
}

TEST(WireTest, AnErrorNamesTypeFieldAndPosition) {
    auto messagePackError = [](std::string_view hex) {
        return ErrorOf([&] { FromMessagePack<Everything>(Bytes(hex)); });
    };
    // Positions count from zero and point to the first byte of the value: 92 is byte 0, flag is
    // byte 1, and tiny begins with cd at byte 2.
    EXPECT_EQ(messagePackError("92 c3 cd 00 80"), "samples.Everything.tiny at byte 2: the number 128 does not fit");
    EXPECT_EQ(messagePackError("92 c3 a1 61"), "samples.Everything.tiny at byte 2: expected an integer, found a text");
    EXPECT_EQ(messagePackError("93 c3 00 ff"), "samples.Everything.huge at byte 3: the number -1 does not fit");
    EXPECT_EQ(messagePackError("91 00"), "samples.Everything.flag at byte 1: expected a bool, found an integer");
    // An array of twelve: eleven nils at bytes 3 to 13 lead to points, whose list starts at 14,
    // its record at 15, x at 16 and y at 17. The error names the innermost record, not the path to
    // it.
    EXPECT_EQ(messagePackError("dc 00 0c c0 c0 c0 c0 c0 c0 c0 c0 c0 c0 c0 91 92 01 a0"),
              "samples.Point.y at byte 17: expected an integer, found a text");
    // The header of place at byte 9 has been read before its count of 1 is judged, hence "before
    // byte 10".
    EXPECT_EQ(messagePackError("99 c0 c0 c0 c0 c0 c0 c0 c0 91 00"),
              "samples.Everything.place before byte 10: not made of 2 numbers");
    EXPECT_EQ(messagePackError("81 00 00"), "at byte 0: expected an array, found a map");

    auto jsonError = [](std::string_view text) { return ErrorOf([&] { FromJson<Everything>(text); }); };
    // JSON positions count from one, and lines are counted as well: 128 starts at the tenth column
    // of the third line.
    EXPECT_EQ(jsonError("{\n \"flag\": true,\n \"tiny\": 128}"),
              "samples.Everything.tiny at line 3, column 10: expected an integer that fits");
    EXPECT_EQ(jsonError("{\"points\":[{\"y\":\"é\",}]}"), "samples.Point.y at line 1, column 17: expected a number");
    EXPECT_EQ(jsonError("{\"text\":\"é\" 1}"), "samples.Everything.text at line 1, column 13: expected a comma or }");
    EXPECT_EQ(jsonError("{\"fruit\":\"Cherry\"}"), "samples.Everything.fruit has no value \"Cherry\"");
}

// ---- older and newer programs

struct Version1 {
    int id = 5;
    std::string name = "unnamed";
    FIELDS(id, name)
};
// Version1 with fields added at the end. Positions 0 and 1 keep their meaning, and the defaults
// stand in for what an older message lacks.
struct Version2 {
    int id = 5;
    std::string name = "unnamed";
    Tree extra{"default", {}};
    int level = 3;
    FIELDS(id, name, extra, level)
};

TEST(WireTest, OlderAndNewerRecordsUnderstandEachOther) {
    Version2 newer{1, "new", {"root", {{"leaf", {}}}}, 9};
    // The older reader has to pass over the surplus elements or names, including the nested tree.
    for (auto older : {FromMessagePack<Version1>(ToMessagePack(newer)), FromJson<Version1>(ToJson(newer))}) {
        EXPECT_EQ(older.id, 1);
        EXPECT_EQ(older.name, "new");
    }
    Version1 older{1, "old"};
    for (auto read : {FromMessagePack<Version2>(ToMessagePack(older)), FromJson<Version2>(ToJson(older))}) {
        EXPECT_EQ(read.id, 1);
        EXPECT_EQ(read.name, "old");
        EXPECT_EQ(read.extra.name, "default");
        EXPECT_EQ(read.level, 3);
    }
}

TEST(WireTest, AnUnknownAlternativeIsReadAsNone) {
    using Pair = std::pair<Shape, int>;
    // Hex 63 is 99, a number that no alternative has. Its value 91 01 must be skipped completely,
    // or the 5 behind it would be taken from the wrong place.
    EXPECT_EQ(FromMessagePack<Pair>(Bytes("92 92 63 91 01 05")), Pair(Shape(), 5));
    EXPECT_EQ(FromJson<Pair>("[[99,{\"a\":[1]}],5]"), Pair(Shape(), 5));
}

TEST(WireTest, NullKeepsNumbersAndRecordsAndEmptiesTheRest) {
    Everything read = MakeEverything();
    ReadMessagePack(Bytes("dc 00 16" +
                          [] {
                              std::string nils;
                              // One nil for each field of Everything; the header above announces
                              // the same 22, hex 16.
                              for (int i = 0; i < 22; ++i)
                                  nils += " c0";
                              return nils;
                          }()),
                    read);
    // Numbers, dates, place and fixed keep their values. So do pair and tree, as the nil stands
    // for the whole record and does not reach the texts inside.
    Everything expected = MakeEverything();
    expected.text.clear();
    expected.bytes.clear();
    expected.points.clear();
    expected.names.clear();
    expected.flags.clear();
    expected.byPair.clear();
    expected.byName.clear();
    expected.maybe.reset();
    expected.shared.reset();
    expected.shape = {};
    EXPECT_EQ(ToJson(read), ToJson(expected));
}

// ---- positions, base classes, hooks

class Request {
  public:
    int playId = 1;
    std::string token;
    // playId takes position 0 and token 3; the positions between them are written as nil unless a
    // derived class uses them.
    FIELDS(playId, at(3, token))
};
class LoopRequest : public Request {
  public:
    int loops = 2;
    int early = 3;
    // Positions count across base and derived class: early fills gap 1 of the base and loops
    // stands behind token. JSON ignores positions and follows the order of listing, base first.
    MORE_FIELDS(Request, at(5, loops), at(1, early))
};

TEST(WireTest, FieldsStandAtTheirPositionsBehindThoseOfTheBase) {
    LoopRequest request;
    request.token = "t";
    EXPECT_EQ(Hex(ToMessagePack(request)), "96 01 03 c0 a1 74 c0 02");
    EXPECT_EQ(ToJson(request), R"({"playId":1,"token":"t","loops":2,"early":3})");

    // The list at gap 2 and the surplus 0a at position 6 are skipped.
    auto read = FromMessagePack<LoopRequest>(Bytes("97 07 08 93 01 02 03 a1 75 c0 09 0a"));
    EXPECT_EQ(ToJson(read), R"({"playId":7,"token":"u","loops":9,"early":8})");
}

struct Options {
    ReactiveProperty<int> volume = 5;
    ReactiveProperty<std::string> name{"default"};
    FIELDS(volume, name)
};

TEST(WireTest, AReactivePropertyPublishesTheValueThatWasRead) {
    Options options;
    std::string told;
    // Each read assigns through the property, so the subscriber hears 7 and then 8; the initial 5
    // is not reported.
    auto subscription = options.volume.Changed().Subscribe([&](int volume) { told += std::to_string(volume); });
    ReadJson(R"({"volume":7,"name":null})", options);
    EXPECT_EQ(ToJson(options), R"({"volume":7,"name":""})");
    ReadMessagePack(Bytes("92 08 a1 6e"), options);
    EXPECT_EQ(Hex(ToMessagePack(options)), "92 08 a1 6e");
    EXPECT_EQ(told, "78");
}

// Keeps a set but stores a list. Only _stored is a field, so the hooks must copy ids into it
// before writing and rebuild ids after reading. It is mutable because the hook before writing is
// const.
class SeenIds {
  public:
    std::set<int> ids;
    void OnBeforeSerialize() const { _stored.assign(ids.begin(), ids.end()); }
    void OnAfterDeserialize() { ids = {_stored.begin(), _stored.end()}; }

  private:
    mutable std::vector<int> _stored;
    FIELDS(_stored)
};
// Holds SeenIds as a member, so the hooks have to run for nested records too.
struct Settings {
    SeenIds seen;
    FIELDS(seen)
};

TEST(WireTest, RecordsPrepareWhatTheyStoreAndRebuildTheRest) {
    Settings settings;
    settings.seen.ids = {3, 1};
    EXPECT_EQ(ToJson(settings), R"({"seen":{"_stored":[1,3]}})");
    EXPECT_EQ(FromJson<Settings>(ToJson(settings)).seen.ids, settings.seen.ids);
    EXPECT_EQ(FromMessagePack<Settings>(ToMessagePack(settings)).seen.ids, settings.seen.ids);
}

TEST(WireTest, DepthIsLimited) {
    // Builds a chain of `depth` trees, each the only child of the next; `depth` must be at least
    // 1. The right side is complete before `tree` is overwritten, so the old tree can move into
    // its replacement.
    auto nested = [](int depth) {
        Tree tree;
        while (--depth)
            tree = {"", {std::move(tree)}};
        return tree;
    };
    Tree deepest = nested(MaxWireDepth / 2); // each takes a record and a list
    EXPECT_EQ(FromMessagePack<Tree>(ToMessagePack(deepest)), deepest);
    EXPECT_EQ(FromJson<Tree>(ToJson(deepest)), deepest);
    EXPECT_THROW(ToMessagePack(nested(MaxWireDepth)), WireError);
    EXPECT_THROW(ToJson(nested(MaxWireDepth)), WireError);

    std::string message, text;
    // Each round opens another tree and never closes it. The depth has to be reported before the
    // reader exhausts the stack or comes to the missing end.
    for (int i = 0; i < 1'000'000; ++i) {
        message += "\x92\xa0\x91";
        text += "{\"children\":[";
    }
    EXPECT_THAT(ErrorOf([&] { FromMessagePack<Tree>(message); }), HasSubstr("nested too deep"));
    EXPECT_THAT(ErrorOf([&] { FromJson<Tree>(text); }), HasSubstr("nested too deep"));
}

} // namespace
