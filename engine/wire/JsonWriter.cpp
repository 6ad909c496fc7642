/*
 * Appends compact JSON to a single string. No nesting is tracked: Put sees from the last character
 * whether a comma is due, so the caller must pair brackets and follow each name with its value.
 */
#include "engine/wire/JsonWriter.h"

#include <charconv>
#include <cmath>

namespace engine {
namespace {

// The result may point into the buffer, which must therefore live until the text is appended. Its
// 32 characters hold any shortest double.
template <class T> std::string_view Shortest(T number, char (&buffer)[32]) {
    if (!std::isfinite(number))
        return "null";
    return {buffer, std::to_chars(buffer, buffer + sizeof buffer, number).ptr};
}

void AppendEscaped(std::string& text, char c) {
    constexpr char Digits[] = "0123456789abcdef";
    text += '\\';
    switch (c) {
    case '"':
    case '\\':
        text += c;
        break;
    case '\n':
        text += 'n';
        break;
    case '\r':
        text += 'r';
        break;
    case '\t':
        text += 't';
        break;
    default:
        text += "u00";
        text += Digits[c >> 4];
        text += Digits[c & 15];
    }
}

} // namespace

void JsonWriter::Put(std::string_view value) {
    if (!_text.empty() && _text.back() != '{' && _text.back() != '[' && _text.back() != ':')
        _text += ',';
    _text += value;
}

void JsonWriter::WriteNumber(float number) {
    char buffer[32];
    Put(Shortest(number, buffer));
}
void JsonWriter::WriteNumber(double number) {
    char buffer[32];
    Put(Shortest(number, buffer));
}

void JsonWriter::WriteText(std::string_view text) {
    Put("\"");
    // Without the cast, bytes of UTF-8 sequences would be negative where char is signed, and would
    // be escaped.
    for (char c : text)
        if (c == '"' || c == '\\' || uint8_t(c) < 0x20)
            AppendEscaped(_text, c);
        else
            _text += c;
    _text += '"';
}

void JsonWriter::WriteName(std::string_view name) {
    WriteText(name);
    _text += ':';
}

} // namespace engine
