/*
 * Converts between tick counts and calendar dates, parses date text and reads the clock. Calendar
 * input from the constructor, AddMonths and Parse passes through Make, the single place where
 * ranges are checked; the constructor turns its empty result into an exception, while Parse hands
 * it back. Parse drives a Reader, whose failure flag is sticky, so the result is checked once at
 * the end. UtcNow and SetUtcNow share testClockStart, which replaces the system clock once it is
 * set.
 */
#include "engine/core/DateTime.h"

#include "engine/core/Error.h"
#include "engine/core/Time.h"

#include <charconv>
#include <chrono>
#include <ctime>
#include <string>

namespace engine {
namespace {

using namespace std::chrono;

// Tick 0 is midnight of this day. sys_days counts from 1970, so both conversions below shift by
// it.
constexpr sys_days FirstDay = year(1) / 1 / 1;

/// Set only while tests control the clock.
std::optional<DateTime> testClockStart;

// The division drops the time of day. Ticks are never negative, so it always rounds down to the
// right day.
year_month_day ToCalendar(DateTime time) { return FirstDay + days(time.Ticks() / TimeSpan::TicksPerDay); }

int64_t ToTicks(year_month_day date) { return (sys_days(date) - FirstDay).count() * TimeSpan::TicksPerDay; }

// Returns nothing for a part out of range. The order of the checks matters: DaysInMonth is asked
// only once year and month are known to be valid. For 2023-02-29 it gives 28, so the day is
// rejected.
std::optional<DateTime> Make(int year, int month, int day, int hour, int minute, int second, int64_t fraction) {
    auto within = [](int64_t value, int64_t first, int64_t last) { return value >= first && value <= last; };
    if (!within(year, 1, 9999) || !within(month, 1, 12) || !within(day, 1, DateTime::DaysInMonth(year, month)) ||
        !within(hour, 0, 23) || !within(minute, 0, 59) || !within(second, 0, 59) ||
        !within(fraction, 0, TimeSpan::TicksPerSecond - 1))
        return std::nullopt;
    return DateTime(ToTicks(std::chrono::year(year) / month / day) + hour * TimeSpan::TicksPerHour +
                    minute * TimeSpan::TicksPerMinute + second * TimeSpan::TicksPerSecond + fraction);
}

/// Reads a text from left to right and remembers whether something was missing.
class Reader {
  public:
    explicit Reader(std::string_view text) : _text(text) {}

    bool ReadAll() const { return _text.empty() && !_failed; }

    /// If one of these characters comes next, skips it and returns true.
    bool Take(std::string_view characters) {
        if (_text.empty() || characters.find(_text.front()) == characters.npos)
            return false;
        _text.remove_prefix(1);
        return true;
    }
    // Reading goes on after a failure, and nothing resets the flag.
    void Need(std::string_view characters) { _failed |= !Take(characters); }

    // Takes at most the given number of digits and leaves the rest in the text. With "20260-01-01"
    // the year reads as 2026 and the separator check then fails on the "0". Without digits the
    // number stays 0 and the reader fails.
    int Number(int maximumDigits) {
        std::string_view digits = Digits().substr(0, size_t(maximumDigits));
        int number = 0;
        std::from_chars(digits.data(), digits.data() + digits.size(), number);
        _text.remove_prefix(digits.size());
        _failed |= digits.empty();
        return number;
    }

    /// Reads the digits after a decimal point, as ticks.
    int64_t Fraction() {
        // The unit shrinks before each use, so "5" gives 5 * 1'000'000 ticks. From the eighth
        // digit on the unit is 0 and digits add nothing, which keeps the result below one second.
        int64_t ticks = 0, unit = TimeSpan::TicksPerSecond;
        std::string_view digits = Digits();
        for (char digit : digits)
            ticks += (digit - '0') * (unit /= 10);
        _text.remove_prefix(digits.size());
        _failed |= digits.empty();
        return ticks;
    }

  private:
    std::string_view Digits() const { return _text.substr(0, _text.find_first_not_of("0123456789")); }

    std::string_view _text;
    bool _failed = false;
};

} // namespace

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, int millisecond) {
    // A millisecond of 1000 makes a full second of ticks, which Make rejects rather than carrying
    // over.
    auto time = Make(year, month, day, hour, minute, second, millisecond * TimeSpan::TicksPerMillisecond);
    if (!time) {
        std::string parts;
        for (int part : {year, month, day, hour, minute, second, millisecond})
            parts += ' ' + std::to_string(part);
        throw Error("there is no such time:" + parts);
    }
    *this = *time;
}

DateTime DateTime::UtcNow() {
    if (testClockStart)
        return testClockStart->AddSeconds(Time::RealNow());
    auto ticks = duration_cast<duration<int64_t, std::ratio<1, TimeSpan::TicksPerSecond>>>(
        system_clock::now().time_since_epoch());
    return UnixEpoch() + TimeSpan(ticks.count());
}

// Stores the time at which RealNow was 0. If RealNow is 5 here and 8 later, UtcNow returns the
// given time plus 3 seconds.
void DateTime::SetUtcNow(DateTime now) { testClockStart = now.AddSeconds(-Time::RealNow()); }

int DateTime::DaysInMonth(int year, int month) { return int(unsigned((std::chrono::year(year) / month / last).day())); }

int DateTime::Year() const { return int(ToCalendar(*this).year()); }
int DateTime::Month() const { return int(unsigned(ToCalendar(*this).month())); }
int DateTime::Day() const { return int(unsigned(ToCalendar(*this).day())); }

DateTime DateTime::AddMonths(int months) const {
    // Counts months from year 0, in 64 bits so that large arguments cannot overflow. 2026-01-31
    // plus one month is 24'313, which splits into year 2026 and month 2, and the day drops to 28.
    int64_t month = int64_t(Year()) * 12 + Month() - 1 + months;
    if (month < 12)
        return {};
    if (month >= 10'000 * 12)
        return Max();
    int year = int(month / 12), monthOfYear = int(month % 12) + 1;
    int day = std::min(Day(), DaysInMonth(year, monthOfYear));
    return DateTime(year, monthOfYear, day) + TimeOfDay();
}

// The clamp keeps the multiplication within int. 10'000 years already exceed the whole range, so
// the result is the same.
DateTime DateTime::AddYears(int years) const { return AddMonths(std::clamp(years, -10'000, 10'000) * 12); }

// Expects UTC; a second call would shift the time again. The offset is the one in force at that
// moment, including daylight saving time.
DateTime DateTime::ToDeviceTime() const {
    time_t seconds = UnixSeconds();
    tm local{};
    localtime_r(&seconds, &local);
    return AddSeconds(double(local.tm_gmtoff));
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    Reader reader(text);
    int year = reader.Number(4);
    reader.Need("-/");
    int month = reader.Number(2);
    reader.Need("-/");
    int day = reader.Number(2);
    int hour = 0, minute = 0, second = 0;
    int64_t fraction = 0;
    if (reader.Take(" T")) {
        hour = reader.Number(2);
        reader.Need(":");
        minute = reader.Number(2);
        if (reader.Take(":"))
            second = reader.Number(2);
        if (reader.Take("."))
            fraction = reader.Fraction();
        // The suffix is optional and does not change the result.
        reader.Take("Z");
    }
    return reader.ReadAll() ? Make(year, month, day, hour, minute, second, fraction) : std::nullopt;
}

} // namespace engine
