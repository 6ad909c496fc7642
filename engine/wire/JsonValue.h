#pragma once
#include "engine/wire/WireError.h"

#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace engine {

/// A JSON value of arbitrary structure.
class JsonValue {
  public:
    using List = std::vector<JsonValue>;
    /// In the order of the text.
    using Object = std::vector<std::pair<std::string, JsonValue>>;

    static JsonValue Parse(std::string_view text);

    JsonValue() = default;
    template <class T> explicit JsonValue(T value) : _value(std::move(value)) {}

    /// The value if it is of this form, else null. `T` is bool, double, std::string, `List` or `Object`.
    template <class T> const T* If() const { return std::get_if<T>(&_value); }
    /// Like `If`, but throws when the value has another form.
    template <class T> const T& As() const {
        if (const T* value = If<T>())
            return *value;
        throw WireError("a JSON value is of another form than expected");
    }

  private:
    std::variant<std::monostate, bool, double, std::string, List, Object> _value;
};

} // namespace engine
