/*
 * Walks UTF-8 text one code point at a time to count, cut, repair and trim it, and leaves case
 * changes to ICU. The walks rest on TakeCharacter, which shortens a view from the front; the
 * cutting functions then copy the bytes between the start and what remains. Searching, splitting
 * and replacing compare raw bytes instead. No state is kept between calls.
 */
#include "engine/core/Text.h"

#include "engine/core/Error.h"

#include <unicode/bytestream.h>
#include <unicode/casemap.h>
#include <unicode/uchar.h>
#include <unicode/utf8.h>

namespace engine {
namespace {

constexpr char32_t Replacement = 0xFFFD;

/// Runs one of the library's functions that write to a sink.
template <class Write> std::string Collect(std::string_view text, Write write) {
    std::string result;
    icu::StringByteSink<std::string> sink(&result, int32_t(text.size()));
    UErrorCode error = U_ZERO_ERROR;
    write(icu::StringPiece(text.data(), int32_t(text.size())), sink, error);
    // Warnings pass this test; a failure discards whatever the sink has already appended.
    if (U_FAILURE(error))
        throw Error(std::string("a text's case could not be changed: ") + u_errorName(error));
    return result;
}

std::string FoldCase(std::string_view text) {
    return Collect(
        text, [](auto source, auto& sink, auto& error) { icu::CaseMap::utf8Fold(0, source, sink, nullptr, error); });
}

} // namespace

// The text must not be empty, because the macro reads the first byte unchecked. Malformed input
// yields U+FFFD and still consumes at least one byte, so the callers' loops end.
char32_t TakeCharacter(std::string_view& text) {
    size_t length = 0;
    UChar32 character = 0;
    U8_NEXT_OR_FFFD(text.data(), length, text.size(), character);
    text.remove_prefix(length);
    return char32_t(character);
}

void AppendCharacter(std::string& text, char32_t character) {
    char bytes[4];
    int32_t length = 0;
    // The unsafe macro below checks nothing, so values that UTF-8 cannot encode are replaced
    // first.
    if (character > 0x10FFFF || U_IS_SURROGATE(character))
        character = Replacement;
    U8_APPEND_UNSAFE(bytes, length, character);
    text.append(bytes, size_t(length));
}

size_t CountCharacters(std::string_view text) {
    size_t count = 0;
    for (; !text.empty(); ++count)
        TakeCharacter(text);
    return count;
}

// Positions count code points. A start past the end gives an empty string, and malformed bytes are
// copied unchanged.
std::string Substring(std::string_view text, size_t first, size_t count) {
    for (; first > 0 && !text.empty(); --first)
        TakeCharacter(text);
    std::string_view rest = text;
    for (; count > 0 && !rest.empty(); --count)
        TakeCharacter(rest);
    return std::string(text.substr(0, text.size() - rest.size()));
}

size_t CountUnits(std::string_view text) {
    size_t count = 0;
    // Code points above U+FFFF take a surrogate pair in UTF-16, hence two units.
    while (!text.empty())
        count += TakeCharacter(text) > 0xFFFF ? 2 : 1;
    return count;
}

std::string CutToUnits(std::string_view text, size_t units) {
    std::string_view rest = text;
    while (!rest.empty()) {
        std::string_view next = rest;
        size_t taken = TakeCharacter(next) > 0xFFFF ? 2 : 1;
        // A pair is never split: with 2 units, "a😀" is cut to "a", as the emoji needs 2 and only 1
        // is left.
        if (taken > units)
            break;
        units -= taken;
        rest = next;
    }
    return std::string(text.substr(0, text.size() - rest.size()));
}

std::string RepairUtf8(std::string_view text) {
    std::string result;
    result.reserve(text.size());
    while (!text.empty())
        AppendCharacter(result, TakeCharacter(text));
    return result;
}

std::string ToUpper(std::string_view text) {
    return Collect(text, [](auto source, auto& sink, auto& error) {
        icu::CaseMap::utf8ToUpper("", 0, source, sink, nullptr, error);
    });
}

std::string ToLower(std::string_view text) {
    return Collect(text, [](auto source, auto& sink, auto& error) {
        icu::CaseMap::utf8ToLower("", 0, source, sink, nullptr, error);
    });
}

std::string ToHalfWidth(std::string_view text) {
    std::string result;
    while (!text.empty()) {
        char32_t c = TakeCharacter(text);
        bool isWide = (c >= U'０' && c <= U'９') || (c >= U'Ａ' && c <= U'Ｚ') || (c >= U'ａ' && c <= U'ｚ');
        // One offset serves all three ranges, as they are laid out like ASCII: U+FF21 - U+FF10 +
        // U+0030 = U+0041, "A".
        AppendCharacter(result, isWide ? c - U'０' + U'0' : c);
    }
    return result;
}

bool Contains(std::string_view text, std::string_view part) { return text.find(part) != text.npos; }

bool ContainsIgnoringCase(std::string_view text, std::string_view part) {
    // Folding can change lengths, so "STRASSE" is found in "straße".
    return Contains(FoldCase(text), FoldCase(part));
}

std::string Trim(std::string_view text) {
    std::string_view kept = text.substr(0, 0);
    for (std::string_view rest = text; !rest.empty();) {
        const char* start = rest.data();
        if (u_isUWhiteSpace(UChar32(TakeCharacter(rest))))
            continue;
        // The start stays at the first non-space while the end moves on, so inner spaces survive.
        kept = {kept.empty() ? start : kept.data(), rest.data()};
    }
    return std::string(kept);
}

std::vector<std::string> Split(std::string_view text, std::string_view separator) {
    std::vector<std::string> parts;
    // An empty separator would match at 0 forever; here it yields the whole text. "a,,b," gives
    // "a", "", "b", "".
    for (size_t end; !separator.empty() && (end = text.find(separator)) != text.npos;
         text.remove_prefix(end + separator.size()))
        parts.emplace_back(text.substr(0, end));
    parts.emplace_back(text);
    return parts;
}

std::string Replace(std::string_view text, std::string_view from, std::string_view to) {
    std::string result;
    // Inserted text is not searched again: replacing "aa" with "a" in "aaa" gives "aa".
    for (size_t end; !from.empty() && (end = text.find(from)) != text.npos; text.remove_prefix(end + from.size()))
        result.append(text.substr(0, end)).append(to);
    return result.append(text);
}

} // namespace engine
