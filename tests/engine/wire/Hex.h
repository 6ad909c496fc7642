/*
 * Converts between byte strings and spaced lowercase hex; what Hex prints, Bytes reads back.
 */
#pragma once
#include <string>
#include <string_view>

/// "92 01 a1 61" as bytes.
inline std::string Bytes(std::string_view hex) {
    std::string bytes;
    // A space advances by one, a pair of digits by two; a lone last digit is dropped.
    for (size_t i = 0; i + 1 < hex.size(); i += hex[i] == ' ' ? 1 : 2)
        if (hex[i] != ' ')
            bytes += char(std::stoi(std::string(hex.substr(i, 2)), nullptr, 16));
    return bytes;
}

inline std::string Hex(std::string_view bytes) {
    constexpr char Digits[] = "0123456789abcdef";
    std::string hex;
    for (char byte : bytes)
        (hex += hex.empty() ? "" : " ").append({Digits[uint8_t(byte) >> 4], Digits[byte & 15]});
    return hex;
}
