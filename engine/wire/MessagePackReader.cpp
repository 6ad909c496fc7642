/*
 * Holds the larger parts of a MessagePack reader: classifying the next value by its first byte,
 * extensions, dates, skipping and errors. Next only looks, while the reads move a shared pointer
 * through the message. Views they return point into the message, which must stay alive.
 */
#include "engine/wire/MessagePackReader.h"

#include "engine/core/Format.h"

namespace engine {
namespace {

using Form = MessagePackReader::Form;

Form FormOf(uint8_t code) {
    if (code < 0x80 || code >= 0xe0)
        return Form::Integer;
    if (code < 0x90)
        return Form::Map;
    if (code < 0xa0)
        return Form::Array;
    if (code < 0xc0)
        return Form::Text;
    constexpr auto N = Form::Nil, B = Form::Bool, I = Form::Integer, F = Form::Number, T = Form::Text, Y = Form::Bytes,
                   A = Form::Array, M = Form::Map, X = Form::Extension;
    // One entry for each code from 0xc0 to 0xdf. The entry for 0xc1, which is no valid code, is a
    // filler: Next and FailAt test for it before they call FormOf.
    constexpr Form forms[] = {N, N, B, B, Y, Y, Y, X, X, X, F, F, I, I, I, I,
                              I, I, I, I, X, X, X, X, X, T, T, T, A, A, M, M};
    return forms[code - 0xc0];
}

const char* NameOf(Form form) {
    constexpr const char* names[] = {"nil",   "a bool",   "an integer", "a number",    "a text",
                                     "bytes", "an array", "a map",      "an extension"};
    return names[size_t(form)];
}

} // namespace

Form MessagePackReader::Next() const {
    if (_next == _end || *_next == 0xc1)
        FailAt(_next, "a value");
    return FormOf(*_next);
}

MessagePackReader::Extension MessagePackReader::ReadExtension() {
    uint8_t code = _next == _end ? 0xc1 : *_next;
    size_t length = 0;
    // These five codes imply their length: 0xd6 gives 1 << 2 = 4 bytes. Any other code goes to
    // ReadLength, which also reports the end of the message, passed on here as 0xc1.
    if (code >= 0xd4 && code <= 0xd8) {
        length = size_t(1) << (code - 0xd4);
        ++_next;
    } else
        length = ReadLength(0xc7, "an extension");
    auto type = int8_t(Take<uint8_t>());
    return {type, TakeBytes(length)};
}

DateTime MessagePackReader::ReadDate() {
    const uint8_t* start = _next;
    auto [type, bytes] = ReadExtension();
    MessagePackReader body(bytes);
    int64_t seconds = 0;
    // Stays this large if neither type nor size matches, so the range check below rejects those
    // cases too.
    uint32_t nanoseconds = UINT32_MAX;
    if (type == DateExtension && bytes.size() == 4) {
        seconds = body.Take<uint32_t>();
        nanoseconds = 0;
    } else if (type == DateExtension && bytes.size() == 8) {
        // The upper 30 bits are nanoseconds, the lower 34 are seconds.
        auto both = body.Take<uint64_t>();
        seconds = int64_t(both & 0x3'ffff'ffff);
        nanoseconds = uint32_t(both >> 34);
    } else if (type == DateExtension && bytes.size() == 12) {
        nanoseconds = body.Take<uint32_t>();
        seconds = int64_t(body.Take<uint64_t>());
    }
    if (nanoseconds >= 1'000'000'000)
        FailAt(start, "a date");
    // A tick is 100 nanoseconds, and the rest is dropped: 150 nanoseconds become one tick.
    return DateTime::FromUnixSeconds(seconds) + TimeSpan(nanoseconds / 100);
}

void MessagePackReader::Skip() {
    // Counts the values still to skip instead of recursing, so deep nesting needs no stack. For
    // [1, {2: 3}] the count goes from 1 to 2 behind the array's header, to 1 behind the 1, to 2
    // behind the map's header and then to 0.
    for (uint64_t left = 1; left; --left)
        switch (Next()) {
        case Form::Nil:
        case Form::Bool:
            ++_next;
            break;
        case Form::Integer:
            // Unlike ReadInteger with a fixed type, this accepts the whole signed and unsigned
            // 64-bit range.
            ReadLongInteger();
            break;
        case Form::Number:
            ReadNumber();
            break;
        case Form::Text:
            ReadText();
            break;
        case Form::Bytes:
            ReadBytes();
            break;
        case Form::Array:
            left += ReadArray();
            break;
        case Form::Map:
            left += uint64_t(2) * ReadMap();
            break;
        case Form::Extension:
            ReadExtension();
            break;
        }
}

void MessagePackReader::FailAt(const uint8_t* place, const char* expected) const {
    // The end is tested first because there is no byte to look at.
    const char* found = place == _end ? "the end" : *place == 0xc1 ? "a damaged byte" : NameOf(FormOf(*place));
    throw WireError(Format("at byte {0}: expected {1}, found {2}", place - _start, expected, found));
}

void MessagePackReader::FailToFit(const uint8_t* place, LongInteger integer) const {
    FormatValue number = integer.isAboveSigned ? FormatValue(uint64_t(integer.number)) : FormatValue(integer.number);
    throw WireError(Format("at byte {0}: the number {1} does not fit", place - _start, ToString(number)));
}

} // namespace engine
