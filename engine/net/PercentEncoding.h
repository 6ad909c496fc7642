#pragma once
#include <string>
#include <string_view>

namespace engine {

/// Encodes a text for use as one value in a URL: every byte except letters, digits and "-._~" becomes "%XX".
inline std::string PercentEncode(std::string_view text) {
    constexpr std::string_view Digits = "0123456789ABCDEF", Marks = "-._~";
    std::string encoded;
    for (const char c : text) {
        if ((c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || Marks.find(c) != Marks.npos)
            encoded += c;
        else
            encoded += {'%', Digits[static_cast<unsigned char>(c) / 16], Digits[static_cast<unsigned char>(c) % 16]};
    }
    return encoded;
}

} // namespace engine
