#pragma once
#include "engine/core/DateTime.h"
#include "engine/wire/WireError.h"

#include <bit>
#include <concepts>
#include <cstdint>
#include <cstring>
#include <string_view>
#include <utility>

namespace engine {

/// A streaming MessagePack reader for headers, hub frames and other messages without a class. Strings and bytes are
/// views into the message. Use `FromMessagePack` for classes.
class MessagePackReader {
  public:
    enum class Form : uint8_t { Nil, Bool, Integer, Number, Text, Bytes, Array, Map, Extension };

    struct Extension {
        int8_t type;
        std::string_view bytes;
    };

    static constexpr int8_t DateExtension = -1;

    explicit MessagePackReader(std::string_view message)
        : _start(reinterpret_cast<const uint8_t*>(message.data())), _next(_start), _end(_start + message.size()) {}

    bool AtEnd() const { return _next == _end; }
    size_t Offset() const { return size_t(_next - _start); }
    size_t BytesLeft() const { return size_t(_end - _next); }

    /// The form of the next value.
    Form Next() const;

    /// Consumes a nil, if one is next.
    bool ReadNil() {
        bool isNil = _next != _end && *_next == 0xc0;
        _next += isNil;
        return isNil;
    }
    bool ReadBool() {
        if (_next == _end || (*_next | 1) != 0xc3)
            FailAt(_next, "a bool");
        return *_next++ == 0xc3;
    }
    /// Throws when the number does not fit the type.
    template <std::integral T> T ReadInteger() {
        if (_next != _end && *_next < 0x80)
            return T(*_next++);
        const uint8_t* start = _next;
        LongInteger integer = ReadLongInteger();
        if (integer.isAboveSigned ? !std::in_range<T>(uint64_t(integer.number)) : !std::in_range<T>(integer.number))
            FailToFit(start, integer);
        return T(integer.number);
    }
    /// Any form of number.
    double ReadNumber() {
        switch (_next == _end ? 0 : *_next) {
        case 0xca:
            ++_next;
            return std::bit_cast<float>(Take<uint32_t>());
        case 0xcb:
            ++_next;
            return std::bit_cast<double>(Take<uint64_t>());
        case 0xcf:
            ++_next;
            return double(Take<uint64_t>());
        default:
            return double(ReadInteger<int64_t>());
        }
    }
    std::string_view ReadText() {
        if (_next == _end)
            FailAt(_next, "a text");
        if ((*_next & 0xe0) == 0xa0)
            return TakeBytes(*_next++ & 31u);
        return TakeBytes(ReadLength(0xd9, "a text"));
    }
    std::string_view ReadBytes() { return TakeBytes(ReadLength(0xc4, "bytes")); }

    /// Returns the element count, which is checked against the remaining bytes.
    uint32_t ReadArray() { return ReadCount(0x90, 0xdc, 1, "an array"); }
    /// The number of entries that follow, each of them a key and a value.
    uint32_t ReadMap() { return ReadCount(0x80, 0xde, 2, "a map"); }
    Extension ReadExtension();
    /// A timestamp: UTC.
    DateTime ReadDate();

    /// Skips a whole value, however deep.
    void Skip();

    /// Throws an error about the next value.
    [[noreturn]] void Fail(const char* expected) const { FailAt(_next, expected); }

  private:
    struct LongInteger {
        int64_t number;
        bool isAboveSigned; ///< the number is to be read as unsigned
    };

    LongInteger ReadLongInteger() {
        const uint8_t* start = _next;
        uint8_t code = _next == _end ? 0xc1 : *_next++;
        if (code >= 0xe0)
            return {int8_t(code), false};
        switch (code) {
        case 0xcc:
            return {Take<uint8_t>(), false};
        case 0xcd:
            return {Take<uint16_t>(), false};
        case 0xce:
            return {Take<uint32_t>(), false};
        case 0xcf: {
            auto number = int64_t(Take<uint64_t>());
            return {number, number < 0};
        }
        case 0xd0:
            return {int8_t(Take<uint8_t>()), false};
        case 0xd1:
            return {int16_t(Take<uint16_t>()), false};
        case 0xd2:
            return {int32_t(Take<uint32_t>()), false};
        case 0xd3:
            return {int64_t(Take<uint64_t>()), false};
        default:
            if (code < 0x80)
                return {code, false};
            FailAt(start, "an integer");
        }
    }

    template <class T> T Take() {
        if (BytesLeft() < sizeof(T))
            FailAt(_end, "more bytes");
        T number;
        std::memcpy(&number, _next, sizeof number);
        _next += sizeof number;
        if constexpr (sizeof(T) == 2)
            return __builtin_bswap16(number);
        else if constexpr (sizeof(T) == 4)
            return __builtin_bswap32(number);
        else if constexpr (sizeof(T) == 8)
            return __builtin_bswap64(number);
        else
            return number;
    }
    std::string_view TakeBytes(size_t length) {
        if (length > BytesLeft())
            FailAt(_end, "more bytes");
        _next += length;
        return {reinterpret_cast<const char*>(_next) - length, length};
    }
    /// Reads a length of one, two or four bytes, selected by three consecutive codes.
    uint32_t ReadLength(uint8_t firstCode, const char* expected) {
        const uint8_t* start = _next;
        uint8_t code = _next == _end ? 0xc1 : *_next++;
        switch (code - firstCode) {
        case 0:
            return Take<uint8_t>();
        case 1:
            return Take<uint16_t>();
        case 2:
            return Take<uint32_t>();
        default:
            FailAt(start, expected);
        }
    }
    uint32_t ReadCount(uint8_t shortCode, uint8_t longCode, uint32_t bytesEach, const char* expected) {
        const uint8_t* start = _next;
        uint8_t code = _next == _end ? 0xc1 : *_next++;
        uint32_t count = 0;
        if ((code & 0xf0) == shortCode)
            count = code & 15;
        else if (code == longCode)
            count = Take<uint16_t>();
        else if (code == longCode + 1)
            count = Take<uint32_t>();
        else
            FailAt(start, expected);
        if (BytesLeft() / bytesEach < count)
            FailAt(_end, "more elements");
        return count;
    }

    [[noreturn]] void FailAt(const uint8_t* place, const char* expected) const;
    [[noreturn]] void FailToFit(const uint8_t* place, LongInteger integer) const;

    const uint8_t* _start;
    const uint8_t* _next;
    const uint8_t* _end;
};

} // namespace engine
