/*
 * Appends MessagePack values to one string: first a code, picked by the size of the number or
 * length, then the operand and any contents. A count only announces elements, and the caller must
 * write exactly that many.
 */
#include "engine/wire/MessagePackWriter.h"

#include "engine/wire/WireError.h"

#include <bit>
#include <utility>

namespace engine {

template <class T> void MessagePackWriter::Append(T number) {
    char bytes[sizeof number];
    // Shifting puts the highest byte first on any machine: 0x1234 becomes 12 34.
    for (size_t i = 0; i < sizeof number; ++i)
        bytes[i] = char(number >> 8 * (sizeof number - 1 - i));
    _message.append(bytes, sizeof bytes);
}

template <class T> void MessagePackWriter::Put(uint8_t code, T number) {
    Put(code);
    Append(number);
}

void MessagePackWriter::WriteNumber(float number) { Put(0xca, std::bit_cast<uint32_t>(number)); }
void MessagePackWriter::WriteNumber(double number) { Put(0xcb, std::bit_cast<uint64_t>(number)); }

void MessagePackWriter::WritePositive(uint64_t number) {
    if (number <= UINT8_MAX)
        Put(0xcc, uint8_t(number));
    else if (number <= UINT16_MAX)
        Put(0xcd, uint16_t(number));
    else if (number <= UINT32_MAX)
        Put(0xce, uint32_t(number));
    else
        Put(0xcf, number);
}

// From -32 up the low byte is itself the code: -1 is ff and -32 is e0. Below that a code precedes
// the number, so -33 becomes d0 df. The unsigned casts keep the bits, which a reader takes as
// signed again.
void MessagePackWriter::WriteNegative(int64_t number) {
    if (number >= -32)
        Put(uint8_t(number));
    else if (number >= INT8_MIN)
        Put(0xd0, uint8_t(number));
    else if (number >= INT16_MIN)
        Put(0xd1, uint16_t(number));
    else if (number >= INT32_MIN)
        Put(0xd2, uint32_t(number));
    else
        Put(0xd3, uint64_t(number));
}

// Expects three consecutive codes for lengths of one, two and four bytes. With 0xd9, a length of
// 300 becomes da 01 2c.
void MessagePackWriter::WriteLength(size_t length, uint8_t firstCode) {
    if (length <= UINT8_MAX)
        Put(firstCode, uint8_t(length));
    else if (length <= UINT16_MAX)
        Put(uint8_t(firstCode + 1), uint16_t(length));
    else if (length <= UINT32_MAX)
        Put(uint8_t(firstCode + 2), uint32_t(length));
    else
        throw WireError("a message cannot hold texts or bytes of 4 GB");
}

// Up to 15 fits into the low four bits of the short code. There is no one-byte count, so 20
// elements in an array take dc 00 14.
void MessagePackWriter::WriteCount(size_t length, uint8_t shortCode, uint8_t longCode) {
    if (length < 16)
        Put(uint8_t(shortCode | length));
    else if (length <= UINT16_MAX)
        Put(longCode, uint16_t(length));
    else
        Put(uint8_t(longCode + 1), uint32_t(length));
}

void MessagePackWriter::WriteText(std::string_view text) {
    // Five bits of the code hold the length, so a text of 3 bytes starts with a3.
    if (text.size() < 32)
        Put(uint8_t(0xa0 | text.size()));
    else
        WriteLength(text.size(), 0xd9);
    _message += text;
}

void MessagePackWriter::WriteBytes(std::string_view bytes) {
    WriteLength(bytes.size(), 0xc4);
    _message += bytes;
}

void MessagePackWriter::WriteExtension(int8_t type, std::string_view bytes) {
    // Sizes 1, 2, 4, 8 and 16 have their own codes: 4 has two trailing zeros and gives d6. An
    // empty extension has no bit set and takes the general way.
    if (std::has_single_bit(bytes.size()) && bytes.size() <= 16)
        Put(uint8_t(0xd4 + std::countr_zero(bytes.size())));
    else
        WriteLength(bytes.size(), 0xc7);
    // The type follows the length but is not counted in it.
    Put(uint8_t(type));
    _message += bytes;
}

void MessagePackWriter::WriteDate(DateTime date) {
    constexpr uint8_t Timestamp = 0xff;
    int64_t seconds = date.UnixSeconds();
    auto nanoseconds = uint32_t((date - DateTime::FromUnixSeconds(seconds)).Ticks() * 100);
    // Takes the smallest of three layouts, which ReadDate tells apart by their size of 4, 8 or 12
    // bytes.
    if (nanoseconds == 0 && std::in_range<uint32_t>(seconds)) {
        Put(0xd6);
        Put(Timestamp, uint32_t(seconds));
    } else if (seconds >= 0 && seconds >> 34 == 0) {
        Put(0xd7);
        // Less than a billion nanoseconds fit into the 30 bits above the seconds.
        Put(Timestamp, uint64_t(nanoseconds) << 34 | uint64_t(seconds));
    } else {
        Put(0xc7, uint8_t(12));
        Put(Timestamp, nanoseconds);
        Append(uint64_t(seconds));
    }
}

} // namespace engine
