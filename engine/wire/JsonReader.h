#pragma once
#include "engine/wire/WireError.h"

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

/// A streaming JSON reader that tolerates trailing commas. Use `FromJson` for classes and `JsonValue` for arbitrary
/// text.
class JsonReader {
  public:
    enum class Form : uint8_t { Null, Bool, Number, Text, List, Object };

    explicit JsonReader(std::string_view text) : _text(text) {}

    /// The form of the next value.
    Form Next();
    /// Throws when anything but white space is left.
    void ReadEnd();

    /// Consumes a null, if one is next.
    bool ReadNull();
    bool ReadBool();
    /// Throws when the number does not fit the type.
    template <class T> T ReadInteger();
    template <class T> T ReadNumber(); ///< float or double
    std::string ReadText();

    // `for (reader.BeginList(); reader.NextElement();)` reads each element.
    void BeginList() { Begin('['); }
    bool NextElement() { return NextItem(']'); }
    // `for (reader.BeginObject(); reader.NextMember(name);)` reads each value.
    void BeginObject() { Begin('{'); }
    bool NextMember(std::string& name);

    void Skip();

    /// Throws an error about the next value.
    [[noreturn]] void Fail(const std::string& expected);

  private:
    char Peek(); ///< the next character that is no white space, or 0
    bool Take(std::string_view word);
    void Begin(char bracket);
    bool NextItem(char bracket);
    std::string_view NumberText();
    void ReadEscape(std::string& text);
    uint32_t ReadUtf16();
    [[noreturn]] void FailAt(size_t place, const std::string& expected);

    std::string_view _text;
    size_t _place = 0;
    int _depth = 0;
    bool _isBehindItem = false;
};

} // namespace engine
