#pragma once
#include "engine/core/DateTime.h"
#include "engine/core/Enum.h"

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

namespace engine {

/// A value on its way into a text. It only looks at texts, and so lives no longer than the call that it is made for.
class FormatValue {
  public:
    FormatValue() = default;

    /// Numbers, texts, dates, `std::optional` (none is an empty text), and every type for which a `ToText(value)`
    /// stands beside the type. An enumeration without one is a number.
    template <class T> FormatValue(const T& value) {
        if constexpr (std::is_same_v<T, bool>) {
            Set(std::string_view(value ? "True" : "False"));
        } else if constexpr (std::is_same_v<T, char>) {
            Set(std::string_view(&value, 1));
        } else if constexpr (std::is_convertible_v<const T&, std::string_view>) {
            Set(std::string_view(value));
        } else if constexpr (std::is_same_v<T, DateTime>) {
            _kind = Kind::Date, _integer = value.Ticks();
        } else if constexpr (std::is_same_v<T, TimeSpan>) {
            _kind = Kind::Span, _integer = value.Ticks();
        } else if constexpr (std::is_floating_point_v<T>) {
            _kind = std::is_same_v<T, float> ? Kind::Float : Kind::Double, _number = value;
        } else if constexpr (std::is_integral_v<T>) {
            _kind = std::is_signed_v<T> ? Kind::Integer : Kind::Unsigned, _integer = int64_t(value);
        } else if constexpr (requires { ToText(value); }) {
            _ownText = ToText(value), _kind = Kind::OwnText;
        } else if constexpr (std::is_enum_v<T>) {
            *this = std::underlying_type_t<T>(value);
        } else if constexpr (requires { value.has_value(); }) {
            if (value)
                *this = *value;
        } else {
            static_assert(sizeof(T) == 0, "write a std::string ToText(const T&) beside this type");
        }
    }

    /// Appends the text that `format` asks for.
    void AppendTo(std::string& text, std::string_view format) const;

  private:
    enum class Kind : uint8_t { Nothing, Integer, Unsigned, Float, Double, Text, OwnText, Date, Span };

    void Set(std::string_view text) { _kind = Kind::Text, _text = text; }

    Kind _kind = Kind::Nothing;
    int64_t _integer = 0;
    double _number = 0;
    std::string_view _text;
    std::string _ownText;
};

std::string FormatAll(std::string_view pattern, std::span<const FormatValue> values);

/// Fills the places of a pattern: `Format("{0:#,##0} / {1}", hp, name)`. A brace that is meant is written twice. A
/// pattern that cannot be read, or asks for a value that is not there, is an error.
///
///     {0}  {0,5}  {0,-5}                    the value; in at least 5 characters, to the right or to the left
///     {0:D8} {0:F1} {0:N0} {0:P0} {0:X2}    8 digits; 1 decimal; with groups of thousands; in percent; hexadecimal
///     {0:00.0#} {0:#,##0} {0:+0;-0;0}       digits: 0 always, # where there are any; for above, below and equal to 0
///     {0:yyyy/MM/dd H:mm:ss} {0:o}          dates: y M MMM d ddd H m s f; all of it, for `DateTime::Parse`
///     {0:hh\:mm\:ss}                        lengths of time: d h m s f
///
/// In a format, what stands between quotes or behind a backslash is text. Half a digit is rounded away from zero.
template <class... Values> std::string Format(std::string_view pattern, const Values&... values) {
    return FormatAll(pattern, std::array<FormatValue, sizeof...(Values)>{FormatValue(values)...});
}

/// One value, as it would stand in a pattern.
std::string ToString(const FormatValue& value, std::string_view format = {});

/// A date with Japanese names of the days; `Format` writes the English ones.
std::string ToJapaneseString(DateTime time, std::string_view format = {});

/// The texts of all values, with the separator between them.
template <class Range> std::string Join(const Range& values, std::string_view separator = ",") {
    std::string text;
    bool first = true;
    for (const auto& value : values) {
        if (!std::exchange(first, false))
            text += separator;
        FormatValue(value).AppendTo(text, {});
    }
    return text;
}

} // namespace engine
