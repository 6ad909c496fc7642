#pragma once
#include <concepts>
#include <string>
#include <string_view>

namespace engine {

/// A streaming writer of compact JSON that inserts commas automatically. Use `ToJson` for classes.
class JsonWriter {
  public:
    void BeginObject() { Put("{"); }
    void EndObject() { _text += '}'; }
    void BeginList() { Put("["); }
    void EndList() { _text += ']'; }
    /// The name of the member whose value comes next.
    void WriteName(std::string_view name);

    void WriteNull() { Put("null"); }
    void WriteBool(bool value) { Put(value ? "true" : "false"); }
    template <std::integral T> void WriteInteger(T number) { Put(std::to_string(number)); }
    /// Writes the shortest text that round-trips; null for NaN and infinity.
    void WriteNumber(float number);
    void WriteNumber(double number);
    void WriteText(std::string_view text);

    std::string Take() { return std::move(_text); }

  private:
    void Put(std::string_view value);

    std::string _text;
};

} // namespace engine
