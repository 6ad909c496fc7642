#pragma once
#include "engine/wire/WireError.h"

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

/// Reads JSON value by value. Forgives a comma behind the last element. For classes see `FromJson`, for text of any
/// form `JsonValue`.
class JsonReader {
  public:
    enum class Form : uint8_t { Null, Bool, Number, Text, List, Object };

    explicit JsonReader(std::string_view text) : _text(text) {}

    /// What `Read...` can take next.
    Form Next();
    /// Raises an error when more than white space is left.
    void ReadEnd();

    /// Takes a null, if one comes next.
    bool ReadNull();
    bool ReadBool();
    /// A number that the type cannot hold is an error.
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

    /// Raises an error about the value that comes next.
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
