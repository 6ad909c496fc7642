/*
 * Turns values into text by small format languages: digit placeholders for numbers, runs of
 * letters for dates and durations, numbered places in a pattern. FormatAll copies the literal text
 * of a pattern and hands the format of a place to FormatValue::AppendTo, which switches on the
 * kind of value. Numbers become a Decimal, are rounded there digit by digit and laid out along a
 * DigitPlaces; times go through AppendTime. The parsers treat a string_view as a cursor, and the
 * Take functions cut what they read off its front. Output goes straight into the caller's string,
 * so part of it may already be there when an Error is thrown.
 */
#include "engine/core/Format.h"

#include "engine/core/Error.h"
#include "engine/core/Text.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdlib>

namespace engine {
namespace {

// The bool doubles as the number of characters to cut, 0 or 1, so an empty text is left as it is.
bool Take(std::string_view& text, char c) {
    bool found = text.starts_with(c);
    text.remove_prefix(found);
    return found;
}

// Leaves `number` untouched on failure, so callers preset a default. std::from_chars accepts no
// leading space or plus, and a minus only for signed types. Without digits nothing is cut; a
// number that is too large is cut off, but the result is false.
template <class Number> bool TakeNumber(std::string_view& text, Number& number) {
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    text.remove_prefix(size_t(end - text.data()));
    return error == std::errc();
}

/// The next character of a format, or a literal in quotes or after a backslash.
struct Piece {
    std::string_view text;
    bool quoted = false;

    // `quoted` must be tested first: '' gives a piece with empty text, which has no front().
    bool Is(char c) const { return !quoted && text.front() == c; }
};

// Cuts one piece off the front of the format, which must not be empty. A backslash at the very end
// has nothing to escape and counts as an ordinary character.
Piece TakePiece(std::string_view& format) {
    std::string_view whole = format;
    char first = whole.front();
    if (first == '\\' && whole.size() > 1) {
        format.remove_prefix(2);
        return {whole.substr(1, 1), true};
    }
    if (first == '\'' || first == '"') {
        auto end = whole.find(first, 1);
        if (end == whole.npos)
            throw Error("the format " + std::string(whole) + " has no closing quote");
        format.remove_prefix(end + 1);
        return {whole.substr(1, end - 1), true};
    }
    format.remove_prefix(1);
    return {whole.substr(0, 1), false};
}

// ---- numbers ----

/// A number in decimal digits, without zeros at either end.
struct Decimal {
    // The value is 0.ddd times ten to the power of `point`: 1200 is stored as "12" with point 4,
    // and 0.05 as "5" with point -1. The largest uint64_t needs all 20 places.
    char digits[20] = {};
    int count = 0;
    int point = 0; ///< the number of digits before the decimal point; below 0, zeros follow the point
    bool isNegative = false;

    bool IsZero() const { return count == 0; }
    // Positions outside the stored digits read as 0. This yields the padding in front as well as
    // the zeros that DropZeros removed.
    char Digit(int index) const { return index >= 0 && index < count ? digits[index] : '0'; }

    void DropZeros() {
        while (count > 0 && digits[count - 1] == '0')
            --count;
        if (count == 0)
            point = 0;
    }

    // Rounds halves away from zero, since the sign is kept apart: 2.675 with 2 decimals keeps 3
    // digits, sees the 5 and becomes 2.68.
    void Round(int decimals) {
        int kept = point + decimals;
        if (kept >= count)
            return;
        // Below 0, the first digit lies more than one place behind the last decimal, as in 0.004
        // with 1 decimal, so the result is zero.
        bool up = kept >= 0 && digits[kept] >= '5';
        count = std::max(kept, 0);
        if (up) {
            // A 9 that is rounded up becomes a trailing zero, which is not stored. If only nines
            // were kept, a single 1 remains one place higher: 9.96 with 1 decimal becomes "1" with
            // point 2, which is 10.
            while (count > 0 && digits[count - 1] == '9')
                --count;
            if (count > 0) {
                ++digits[count - 1];
            } else {
                digits[count++] = '1';
                ++point;
            }
        }
        DropZeros();
    }
};

Decimal ToDecimal(uint64_t magnitude, bool isNegative) {
    Decimal result;
    result.count = result.point =
        int(std::to_chars(result.digits, std::end(result.digits), magnitude).ptr - result.digits);
    result.isNegative = isNegative;
    result.DropZeros();
    return result;
}

/// Keeps the first 7 digits of a float and the first 15 of a double. The rest is rounding noise: a player who gains 57
/// % must not read 56.999996.
Decimal ToDecimal(double value, bool isFloat) {
    // The value must be finite: the loop below runs until it meets the exponent's 'e', which "inf"
    // and "nan" lack.
    double size = std::abs(value);
    int digits = size >= 1e15 ? 17 : isFloat && size < 1e7 ? 7 : 15; // integers keep all their digits
    char text[32];
    std::string_view rest(text,
                          std::to_chars(text, std::end(text), size, std::chars_format::scientific, digits - 1).ptr);

    Decimal result;
    for (; !Take(rest, 'e'); rest.remove_prefix(1))
        if (rest.front() != '.')
            result.digits[result.count++] = rest.front();
    // std::from_chars does not read the plus of "e+01".
    Take(rest, '+');
    TakeNumber(rest, result.point);
    // Scientific notation has one digit before the point, so 5.7e+01 has two digits there when
    // written out.
    ++result.point;
    result.isNegative = value < 0;
    result.DropZeros();
    return result;
}

/// One section of a format such as "#,##0.0#".
struct DigitPlaces {
    // A view: the text of the format must outlive this object.
    std::string_view format;
    int whole = 0;       ///< placeholders before the decimal point
    int wholeAlways = 0; ///< of them, those that show a zero
    int decimals = 0;    ///< placeholders after the decimal point
    int decimalsAlways = 0;
    bool isGrouped = false;
    bool isPercent = false;

    explicit DigitPlaces(std::string_view section) : format(section) {
        bool behindPoint = false;
        while (!section.empty()) {
            Piece piece = TakePiece(section);
            if (piece.Is('.'))
                behindPoint = true;
            else if (piece.Is(','))
                isGrouped = true;
            else if (piece.Is('%'))
                isPercent = true;
            else if (behindPoint && (piece.Is('0') || piece.Is('#'))) {
                ++decimals;
                // The last 0 decides, so ".0#" shows at least 1 decimal and ".#0" at least 2.
                if (piece.Is('0'))
                    decimalsAlways = decimals;
            } else if (piece.Is('0') || piece.Is('#')) {
                ++whole;
                // Counts from the first 0 onwards, because a # to the right of a 0 must show its
                // zero too: "#,##0" gives 1, and "0##" gives 3.
                wholeAlways += piece.Is('0') || wholeAlways > 0;
            }
        }
    }
};

// Walks the section once more and fills in the digits. `number` must already be rounded to the
// decimals of `places`.
void AppendDigits(std::string& text, const Decimal& number, const DigitPlaces& places) {
    int wholeLeft = std::max(number.point, places.wholeAlways), placesLeft = places.whole;
    int decimals = std::clamp(number.count - number.point, places.decimalsAlways, places.decimals), decimal = 0;
    bool behindPoint = false;

    // The first placeholder also prints all digits to its left.
    auto appendWhole = [&](int untilLeft) {
        while (wholeLeft > untilLeft) {
            // The index is negative while padding: 7 in "000" reads positions -2, -1 and 0, which
            // gives 007.
            text += number.Digit(number.point - wholeLeft--);
            if (places.isGrouped && wholeLeft > 0 && wholeLeft % 3 == 0)
                text += ',';
        }
    };

    for (std::string_view rest = places.format; !rest.empty();) {
        Piece piece = TakePiece(rest);
        if (piece.Is('.')) {
            // Prints the whole digits that no placeholder has claimed, as for 12.5 in ".00".
            appendWhole(0);
            behindPoint = true;
            if (decimals > 0)
                text += '.';
        } else if (piece.Is('0') || piece.Is('#')) {
            if (!behindPoint)
                appendWhole(--placesLeft);
            else if (decimal < decimals)
                text += number.Digit(number.point + decimal++);
        } else if (!piece.Is(',')) {
            // Commas only switch grouping on, so they are not printed where they stand. A percent
            // sign is printed like any literal.
            text += piece.text;
        }
    }
}

/// The sections of a format: for all other numbers, for those below zero, for zero. Those left out are empty.
std::array<std::string_view, 3> SplitSections(std::string_view format) {
    // The first section starts as the whole format and is cut at the first semicolon. Reading by
    // pieces skips semicolons that are quoted or escaped. The third section takes all that
    // remains.
    std::array<std::string_view, 3> sections{format};
    for (size_t section = 0; !format.empty() && section < 2;) {
        const char* end = format.data();
        if (TakePiece(format).Is(';')) {
            sections[section] = {sections[section].data(), end};
            sections[++section] = format;
        }
    }
    return sections;
}

/// Expands a standard format, such as "N2", to digit placeholders.
std::string WriteOut(std::string_view format) {
    // Stays -1 when no count is given, which means 2 decimals, or 1 digit for D. "P0" becomes
    // "#,0.%", whose point is not printed for lack of decimals.
    int count = -1;
    std::string_view digits = format.substr(1);
    TakeNumber(digits, count);
    std::string decimals = '.' + std::string(size_t(count < 0 ? 2 : count), '0');
    switch (format.front()) {
    case 'D':
        return std::string(size_t(std::max(count, 1)), '0');
    case 'F':
    case 'f':
        return '0' + decimals;
    case 'N':
        return "#,0" + decimals;
    case 'P':
        return "#,0" + decimals + '%';
    }
    throw Error("there is no number format " + std::string(format));
}

bool IsLetter(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); }

/// The default format: all decimals, and never an exponent.
constexpr std::string_view AllDecimals = "0.####################";

// Writes a number by a format that must not be empty. The section is chosen twice, before and
// after rounding, as rounding can turn a number into zero.
void AppendNumber(std::string& text, Decimal number, std::string_view format) {
    // Declared out here because `format` and the sections go on referring to it.
    std::string writtenOut;
    if (IsLetter(format.front()) && format.find_first_not_of("0123456789", 1) == format.npos)
        format = writtenOut = WriteOut(format);
    if (format.find_first_of("0#") == format.npos)
        throw Error("the format " + std::string(format) + " has no placeholder for a digit");

    auto sections = SplitSections(format);
    auto choose = [&] {
        std::string_view section = sections[number.IsZero() ? 2 : number.isNegative ? 1 : 0];
        return section.empty() ? sections[0] : section;
    };
    DigitPlaces places(choose());
    // Moving the point multiplies by 100 without a rounding error. Zero must keep its point at 0.
    if (places.isPercent && !number.IsZero())
        number.point += 2;
    number.Round(places.decimals);
    if (number.IsZero()) // -0.01 with one decimal becomes 0 only by rounding
        places = DigitPlaces(choose());
    else if (number.isNegative && sections[1].empty())
        text += '-';
    AppendDigits(text, number, places);
}

// Inserts digits from the lowest up, each in front of the last: 255 with "X4" gives F, F, 0, 0 and
// so 00FF. A negative integer arrives widened to 64 bits, so -1 prints 16 digits.
void AppendHex(std::string& text, uint64_t value, std::string_view format) {
    int digits = 1;
    std::string_view count = format.substr(1);
    TakeNumber(count, digits);
    size_t start = text.size();
    for (; value != 0 || digits > 0; value /= 16, --digits)
        text.insert(start, 1, (format.front() == 'X' ? "0123456789ABCDEF" : "0123456789abcdef")[value % 16]);
}

// ---- dates and durations ----

void AppendPadded(std::string& text, int64_t value, int digits) {
    std::string number = std::to_string(value);
    text.append(size_t(std::max(digits - int(number.size()), 0)), '0') += number;
}

/// The value of a numeric part such as "MM"; negative for other parts.
int NumberOf(DateTime time, std::string_view part) {
    switch (part.front()) {
    case 'y':
        return part.size() > 2 ? time.Year() : time.Year() % 100;
    case 'M':
        return time.Month();
    case 'd':
        return time.Day();
    case 'H':
        return time.Hour();
    case 'm':
        return time.Minute();
    case 's':
        return time.Second();
    }
    return -1;
}

// Drops the sign. AppendSpan writes a minus itself, but only for the default format.
int NumberOf(TimeSpan time, std::string_view part) {
    switch (part.front()) {
    case 'd':
        return std::abs(time.Days());
    case 'h':
        return std::abs(time.Hours());
    case 'm':
        return std::abs(time.Minutes());
    case 's':
        return std::abs(time.Seconds());
    }
    return -1;
}

/// `nameOf(part)` returns the text of parts that are written as names, and null for the others.
template <class Time, class NameOf>
void AppendTime(std::string& text, Time time, std::string_view format, NameOf nameOf) {
    for (std::string_view rest = format; !rest.empty();) {
        if (!IsLetter(rest.front())) {
            text += TakePiece(rest).text;
            continue;
        }
        // A part is a run of one repeated letter, so "HHmm" gives two parts.
        std::string_view part = rest.substr(0, rest.find_first_not_of(rest.front()));
        rest.remove_prefix(part.size());
        if (const char* name = nameOf(part)) {
            text += name;
        } else if (part.front() == 'f' && part.size() <= 7) {
            size_t start = text.size();
            // The fraction is padded to 7 digits and then cut, not rounded: .1239999 as "fff"
            // gives 123.
            AppendPadded(text, std::abs(time.Ticks() % TimeSpan::TicksPerSecond), 7);
            text.resize(start + part.size());
        } else if (int number = NumberOf(time, part); number >= 0 && (part.size() <= 2 || part.front() == 'y')) {
            AppendPadded(text, number, int(part.size()));
        } else {
            throw Error("the format " + std::string(format) + " has no part " + std::string(part));
        }
    }
}

void AppendDate(std::string& text, DateTime time, std::string_view format, bool isJapanese) {
    static constexpr const char* Months[] = {"Jan", "Feb", "Mar", "Apr", "May", "Jun",
                                             "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};
    static constexpr const char* Days[] = {"Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"};
    static constexpr const char* JapaneseDays[] = {"日", "月", "火", "水", "木", "金", "土"};

    if (format.empty())
        format = "yyyy/MM/dd H:mm:ss";
    else if (format == "o")
        format = "yyyy-MM-dd'T'HH:mm:ss.fffffff";
    // Names are looked up before numbers, which lets "MMM" and "ddd" through although numeric
    // parts other than years end at two letters.
    AppendTime(text, time, format, [&](std::string_view part) {
        return part == "MMM"   ? Months[time.Month() - 1]
               : part == "ddd" ? (isJapanese ? JapaneseDays : Days)[int(time.DayOfWeek())]
                               : nullptr;
    });
}

void AppendSpan(std::string& text, TimeSpan time, std::string_view format) {
    if (format.empty()) {
        if (time.Ticks() < 0)
            text += '-';
        format = time.Days() != 0 ? "d.hh:mm:ss" : "hh:mm:ss";
    }
    AppendTime(text, time, format, [](std::string_view) -> const char* { return nullptr; });
}

} // namespace

// Text ignores the format, and so do infinities and NaN, which have no digits to lay out.
void FormatValue::AppendTo(std::string& text, std::string_view format) const {
    switch (_kind) {
    case Kind::Nothing:
        return;
    case Kind::Text:
        text += _text;
        return;
    case Kind::OwnText:
        text += _ownText;
        return;
    case Kind::Date:
        return AppendDate(text, DateTime(_integer), format, false);
    case Kind::Span:
        return AppendSpan(text, TimeSpan(_integer), format);
    case Kind::Float:
    case Kind::Double:
        if (!std::isfinite(_number))
            text += std::isnan(_number) ? "NaN" : _number < 0 ? "-Infinity" : "Infinity";
        else
            AppendNumber(text, ToDecimal(_number, _kind == Kind::Float), format.empty() ? AllDecimals : format);
        return;
    case Kind::Integer:
    case Kind::Unsigned:
        bool isNegative = _kind == Kind::Integer && _integer < 0;
        if (format.starts_with('X') || format.starts_with('x'))
            AppendHex(text, uint64_t(_integer), format);
        else
            AppendNumber(text, ToDecimal(isNegative ? 0 - uint64_t(_integer) : uint64_t(_integer), isNegative),
                         format.empty() ? "0" : format);
        return;
    }
}

std::string FormatAll(std::string_view pattern, std::span<const FormatValue> values) {
    auto fail = [&](const char* reason) { throw Error("the pattern \"" + std::string(pattern) + "\" " + reason); };
    std::string text;
    std::string_view rest = pattern;
    while (true) {
        size_t brace = rest.find_first_of("{}");
        text += rest.substr(0, brace);
        if (brace == rest.npos)
            return text;
        char c = rest[brace];
        rest.remove_prefix(brace + 1);
        if (Take(rest, c)) {
            text += c;
            continue;
        }

        // A place ends at the first closing brace, so its format cannot contain one, even in
        // quotes.
        size_t end = rest.find('}');
        if (c == '}' || end == rest.npos)
            fail("has a single brace");
        std::string_view place = rest.substr(0, end);
        rest.remove_prefix(end + 1);

        size_t index = 0;
        int width = 0;
        // The index is unsigned and takes no minus, whereas the sign of the width selects the
        // side. Whatever is left must be empty or start with a colon.
        bool isRead = TakeNumber(place, index) && (!Take(place, ',') || TakeNumber(place, width));
        if (!isRead || !(Take(place, ':') || place.empty()))
            fail("has a place without a number");
        if (index >= values.size())
            fail("asks for more values than there are");

        size_t start = text.size();
        // A bar makes the format a choice of words, and the value itself is not printed:
        // "day|days" gives "day" for 1 and "days" for 3.
        if (const size_t bar = place.find('|'); bar != place.npos)
            text += ToString(values[index]) == "1" ? place.substr(0, bar) : place.substr(bar + 1);
        else
            values[index].AppendTo(text, place);
        // Only the text of this place is measured, in characters instead of bytes. Text wider than
        // the width is not cut.
        int missing = std::abs(width) - int(CountCharacters(std::string_view(text).substr(start)));
        if (missing > 0)
            text.insert(width > 0 ? start : text.size(), size_t(missing), ' ');
    }
}

std::string ToString(const FormatValue& value, std::string_view format) {
    std::string text;
    value.AppendTo(text, format);
    return text;
}

std::string ToJapaneseString(DateTime time, std::string_view format) {
    std::string text;
    AppendDate(text, time, format, true);
    return text;
}

} // namespace engine
