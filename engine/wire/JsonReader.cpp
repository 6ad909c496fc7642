/*
 * Pulls JSON values one by one out of a text it only views, so the text must outlive the reader.
 * All methods share one position: Peek moves it over white space, and the reads then match and
 * consume from there. Lists and objects are loops, in which Begin takes the opening bracket and
 * NextItem handles commas and the closing one. The caller must read or skip exactly one value per
 * round. Errors end in FailAt, which turns a position into line and column.
 */
#include "engine/wire/JsonReader.h"

#include "engine/core/Format.h"
#include "engine/core/Text.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdint>
#include <utility>

namespace engine {
namespace {

bool IsHighSurrogate(uint32_t unit) { return unit >> 10 == 0xd800 >> 10; }
bool IsLowSurrogate(uint32_t unit) { return unit >> 10 == 0xdc00 >> 10; }

} // namespace

char JsonReader::Peek() {
    // The search gives npos when only white space is left. Clamping it keeps the position within
    // the text, which the substr calls elsewhere rely on.
    _place = std::min(_text.find_first_not_of(" \t\r\n", _place), _text.size());
    return _place < _text.size() ? _text[_place] : '\0';
}

JsonReader::Form JsonReader::Next() {
    switch (char next = Peek()) {
    case '{':
        return Form::Object;
    case '[':
        return Form::List;
    case '"':
        return Form::Text;
    case 't':
    case 'f':
        return Form::Bool;
    case 'n':
        return Form::Null;
    default:
        // The 0 that Peek returns at the end of the text also lands here and fails.
        if (next != '-' && (next < '0' || next > '9'))
            Fail("a value");
        return Form::Number;
    }
}

void JsonReader::ReadEnd() {
    // The position decides, not the character, because a zero byte in the text would look like the
    // end.
    if (Peek(); _place < _text.size())
        Fail("nothing more");
}

// Matches a prefix only: of "nullx" it takes "null", and the next read stumbles over the x.
// Without a match only white space is consumed.
bool JsonReader::Take(std::string_view word) {
    Peek();
    bool matches = _text.substr(_place).starts_with(word);
    if (matches)
        _place += word.size();
    return matches;
}

bool JsonReader::ReadNull() { return Take("null"); }

bool JsonReader::ReadBool() {
    if (Take("true"))
        return true;
    if (!Take("false"))
        Fail("true or false");
    return false;
}

std::string_view JsonReader::NumberText() {
    Peek();
    size_t end = std::min(_text.find_first_not_of("+-.0123456789Ee", _place), _text.size());
    return _text.substr(_place, end - _place);
}

template <class T> T JsonReader::ReadNumber() {
    std::string_view digits = NumberText();
    T number = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    // On overflow and underflow alike from_chars leaves the 0 in place, so a minus behind the
    // first character tells them apart: -1e400 fails, but -1e-400 gives 0.
    bool isTooSmall = error == std::errc::result_out_of_range && digits.find('-', 1) != digits.npos; // 1e-400 is 0
    if (end != digits.data() + digits.size() || (error != std::errc() && !isTooSmall))
        Fail("a number");
    _place += digits.size();
    return number;
}
template float JsonReader::ReadNumber();
template double JsonReader::ReadNumber();

// Parses directly first, since a detour through double would round large 64-bit numbers. Only what
// this rejects, such as 5.0, 1e3 or an overflow, is read again as double.
template <class T> T JsonReader::ReadInteger() {
    std::string_view digits = NumberText();
    T number = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    if (error == std::errc() && end == digits.data() + digits.size()) {
        _place += digits.size();
        return number;
    }
    // ReadNumber moves the position, but the error should point at the start of the number.
    size_t start = _place;
    auto other = ReadNumber<double>();              // 5.0 and 1e3 are integers too
    constexpr double Limit = 9223372036854775808.0; // 2 to the 63
    // The limits are tested before the cast to int64_t, which is undefined for a double outside
    // its range.
    if (other != std::trunc(other) || other < -Limit || other >= Limit || !std::in_range<T>(int64_t(other)))
        FailAt(start, "an integer that fits");
    return T(other);
}
template int8_t JsonReader::ReadInteger();
template uint8_t JsonReader::ReadInteger();
template int16_t JsonReader::ReadInteger();
template uint16_t JsonReader::ReadInteger();
template int32_t JsonReader::ReadInteger();
template uint32_t JsonReader::ReadInteger();
template int64_t JsonReader::ReadInteger();
template uint64_t JsonReader::ReadInteger();

std::string JsonReader::ReadText() {
    if (!Take("\""))
        Fail("a text");
    std::string text;
    while (true) {
        // Copies whole runs up to the next quote or backslash. Peek must not be used here, as
        // white space belongs to the text.
        size_t end = _text.find_first_of("\"\\", _place);
        if (end == _text.npos)
            FailAt(_text.size(), "the end of the text");
        text += _text.substr(_place, end - _place);
        _place = end + 1;
        if (_text[end] == '"')
            return text;
        ReadEscape(text);
    }
}

void JsonReader::ReadEscape(std::string& text) {
    // Both strings run in parallel: n is at index 5 of the first, and the line feed at index 5 of
    // the second.
    constexpr std::string_view Letters = "\"\\/bfnrt", Meanings = "\"\\/\b\f\n\r\t";
    char letter = _place < _text.size() ? _text[_place] : '\0';
    if (auto which = Letters.find(letter); which != Letters.npos) {
        text += Meanings[which];
        ++_place;
        return;
    }
    uint32_t character = ReadUtf16();
    if (IsHighSurrogate(character)) {
        // A surrogate needs its other half.
        size_t behind = _place;
        uint32_t other = _text.substr(_place).starts_with("\\u") ? (++_place, ReadUtf16()) : 0;
        if (IsLowSurrogate(other))
            character = 0x10000 + ((character & 0x3ff) << 10) + (other & 0x3ff);
        else
            _place = behind;
    }
    AppendCharacter(text, character); // a lone surrogate becomes U+FFFD
}

uint32_t JsonReader::ReadUtf16() {
    std::string_view escape = _text.substr(_place, 5);
    uint32_t unit = 0;
    if (escape.size() < 5 || escape[0] != 'u' ||
        std::from_chars(escape.data() + 1, escape.data() + 5, unit, 16).ptr != escape.data() + 5)
        FailAt(_place, "an escape");
    _place += 5;
    return unit;
}

void JsonReader::Begin(char bracket) {
    if (Peek() != bracket)
        Fail(bracket == '[' ? "a list" : "an object");
    // Limits nesting, and with it the recursion of callers such as Skip.
    if (++_depth > MaxWireDepth)
        Fail("less depth");
    ++_place;
    _isBehindItem = false;
}

// The flag is false only right after an opening bracket, so the first item needs no comma. Closing
// an inner list leaves it true, which is right for the outer one, whose item has just ended.
bool JsonReader::NextItem(char bracket) {
    if (_isBehindItem && !Take(",") && Peek() != bracket)
        Fail(std::string("a comma or ") + bracket);
    _isBehindItem = true;
    if (Peek() != bracket)
        return true;
    ++_place;
    --_depth;
    return false;
}

bool JsonReader::NextMember(std::string& name) {
    if (!NextItem('}'))
        return false;
    name = ReadText();
    if (!Take(":"))
        Fail("a colon");
    return true;
}

void JsonReader::Skip() {
    switch (Next()) {
    case Form::Null:
        // Next looked only at the n, so another word may stand here.
        if (!ReadNull())
            Fail("null");
        break;
    case Form::Bool:
        ReadBool();
        break;
    case Form::Number:
        ReadNumber<double>();
        break;
    case Form::Text:
        ReadText();
        break;
    case Form::List:
        for (BeginList(); NextElement();)
            Skip();
        break;
    case Form::Object:
        for (std::string name = (BeginObject(), ""); NextMember(name);)
            Skip();
        break;
    }
}

void JsonReader::Fail(const std::string& expected) {
    // Moves to the offending character, so that the error does not point at the white space before
    // it.
    Peek();
    FailAt(_place, expected);
}

void JsonReader::FailAt(size_t place, const std::string& expected) {
    std::string_view before = _text.substr(0, place);
    auto line = 1 + std::count(before.begin(), before.end(), '\n');
    before.remove_prefix(before.rfind('\n') + 1); // npos + 1 is 0
    throw WireError(Format("at line {0}, column {1}: expected {2}", line, 1 + CountCharacters(before), expected));
}

} // namespace engine
