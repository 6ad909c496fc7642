#pragma once
#include "engine/core/DateTime.h"

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

/// Writes MessagePack value by value, each in its shortest form. For classes see `ToMessagePack`.
class MessagePackWriter {
  public:
    void WriteNil() { Put(0xc0); }
    void WriteBool(bool value) { Put(value ? 0xc3 : 0xc2); }
    template <std::integral T> void WriteInteger(T number) {
        if (number < 0)
            WriteNegative(int64_t(number));
        else if (number < 128)
            Put(uint8_t(number));
        else
            WritePositive(uint64_t(number));
    }
    void WriteNumber(float number);
    void WriteNumber(double number);
    void WriteText(std::string_view text);
    void WriteBytes(std::string_view bytes);
    /// So many elements must follow.
    void WriteArray(size_t length) { WriteCount(length, 0x90, 0xdc); }
    /// So many entries must follow, each of them a key and a value.
    void WriteMap(size_t length) { WriteCount(length, 0x80, 0xde); }
    void WriteExtension(int8_t type, std::string_view bytes);
    /// A timestamp: the date must be UTC.
    void WriteDate(DateTime date);
    /// A value that is MessagePack already.
    void WriteEncoded(std::string_view value) { _message += value; }

    const std::string& Message() const { return _message; }
    std::string Take() { return std::move(_message); }

  private:
    void Put(uint8_t byte) { _message.push_back(char(byte)); }
    template <class T> void Put(uint8_t code, T number);
    template <class T> void Append(T number);
    /// Writes a length with the smallest of three consecutive codes that can hold it.
    void WriteLength(size_t length, uint8_t firstCode);
    void WriteCount(size_t length, uint8_t shortCode, uint8_t longCode);
    void WritePositive(uint64_t number);
    void WriteNegative(int64_t number);

    std::string _message;
};

} // namespace engine
