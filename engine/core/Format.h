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

/// A type-erased argument of `Format`. It holds views of strings, so it must not outlive the call.
class FormatValue {
  public:
    FormatValue() = default;

    /// Accepts numbers, strings, dates, `std::optional` (empty formats as "") and any type with a `ToText(value)` found
    /// by argument-dependent lookup. An enumeration without one formats as a number.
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

/// Fills the placeholders of a pattern: `Format("{0:#,##0} / {1}", hp, name)`. Double a brace to print it. Throws on a
/// malformed pattern or a missing argument.
///
///     {0}  {0,5}  {0,-5}                    the value; in at least 5 characters, to the right or to the left
///     {0:D8} {0:F1} {0:N0} {0:P0} {0:X2}    8 digits; 1 decimal; with groups of thousands; in percent; hexadecimal
///     {0:00.0#} {0:#,##0} {0:+0;-0;0}       digits: 0 always, # where there are any; for above, below and equal to 0
///     {0:yyyy/MM/dd H:mm:ss} {0:o}          dates: y M MMM d ddd H m s f; all of it, for `DateTime::Parse`
///     {0:hh\:mm\:ss} {0:day|days}           lengths of time: d h m s f; a word for 1, and one for all other values
///
/// In a format, quoted or backslash-escaped characters are literal. Halves round away from zero.
template <class... Values> std::string Format(std::string_view pattern, const Values&... values) {
    return FormatAll(pattern, std::array<FormatValue, sizeof...(Values)>{FormatValue(values)...});
}

/// Formats one value as a placeholder would.
std::string ToString(const FormatValue& value, std::string_view format = {});

/// Formats a date with Japanese day names; `Format` uses English ones.
std::string ToJapaneseString(DateTime time, std::string_view format = {});

/// Formats all values, joined by the separator.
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
