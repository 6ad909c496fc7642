/*
 * Packs three bytes at a time into a 24-bit group and writes it as four 6-bit characters; decoding
 * reverses this. The decoder's lookup table is built at compile time from the same alphabet, so
 * the two directions cannot disagree. The URL forms swap two characters, handle the padding and
 * leave the rest to the standard pair.
 */
#include "engine/core/Base64.h"

#include <algorithm>
#include <array>
#include <cstdint>

namespace engine {
namespace {

constexpr std::string_view Alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

// -1 marks a byte outside the alphabet, and '=' is one of these.
constexpr auto Values = [] {
    std::array<int8_t, 256> values;
    values.fill(-1);
    for (size_t i = 0; i < Alphabet.size(); ++i)
        values[uint8_t(Alphabet[i])] = int8_t(i);
    return values;
}();

} // namespace

std::string ToBase64(std::string_view bytes) {
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (size_t i = 0; i < bytes.size(); i += 3) {
        size_t count = std::min<size_t>(3, bytes.size() - i);
        uint32_t group = 0;
        for (size_t k = 0; k < 3; ++k)
            group = group << 8 | (k < count ? uint8_t(bytes[i + k]) : 0);
        // `count` bytes give `count + 1` characters, then padding: "M" is the group 0x4D0000,
        // whose first values are 19 and 16, hence "TQ==".
        for (size_t k = 0; k < 4; ++k)
            text += k <= count ? Alphabet[group >> (18 - 6 * k) & 63] : '=';
    }
    return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
    if (text.size() % 4 != 0)
        return std::nullopt;
    // An '=' in any other place is looked up like a normal character and makes the text invalid.
    size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    std::string bytes;
    bytes.reserve(text.size() / 4 * 3);
    for (size_t i = 0; i < text.size(); i += 4) {
        uint32_t group = 0;
        size_t missing = i + 4 == text.size() ? padding : 0;
        for (size_t k = 0; k < 4; ++k) {
            int value = k < 4 - missing ? Values[uint8_t(text[i + k])] : 0;
            if (value < 0)
                return std::nullopt;
            group = group << 6 | uint32_t(value);
        }
        for (size_t k = 0; k < 3 - missing; ++k)
            bytes += char(group >> (16 - 8 * k));
    }
    return bytes;
}

std::string ToBase64Url(std::string_view bytes) {
    std::string text = ToBase64(bytes);
    std::replace(text.begin(), text.end(), '+', '-');
    std::replace(text.begin(), text.end(), '/', '_');
    // Without padding `find` returns npos, and the text keeps its size.
    text.resize(std::min(text.size(), text.find('=')));
    return text;
}

std::optional<std::string> FromBase64Url(std::string_view url) {
    if (url.find_first_of("+/=") != url.npos)
        return std::nullopt;
    std::string text(url);
    std::replace(text.begin(), text.end(), '-', '+');
    std::replace(text.begin(), text.end(), '_', '/');
    // "TQ" gets "==", a full group gets nothing. A single leftover character gets "===", and
    // `FromBase64` rejects the first of these.
    text.append((4 - text.size() % 4) % 4, '=');
    return FromBase64(text);
}

} // namespace engine
