/*
 * Represents durations and points in time as 64-bit tick counts that stop at their limits instead
 * of wrapping. DateTime arithmetic goes through TimeSpan, which saturates at the 64-bit range, and
 * then through the DateTime constructor, which clamps to the calendar range. Time of day, weekday
 * and Unix time come from plain division of the ticks, while year, month and day need the calendar
 * code in the source file.
 */
#pragma once
#include <algorithm>
#include <compare>
#include <cstdint>
#include <optional>
#include <string_view>

namespace engine {

/// A signed duration in ticks of 100 nanoseconds. Arithmetic saturates.
class TimeSpan {
  public:
    static constexpr int64_t TicksPerMillisecond = 10'000;
    static constexpr int64_t TicksPerSecond = 1000 * TicksPerMillisecond;
    static constexpr int64_t TicksPerMinute = 60 * TicksPerSecond;
    static constexpr int64_t TicksPerHour = 60 * TicksPerMinute;
    static constexpr int64_t TicksPerDay = 24 * TicksPerHour;

    constexpr TimeSpan() = default;
    constexpr explicit TimeSpan(int64_t ticks) : _ticks(ticks) {}

    static constexpr TimeSpan FromDays(double days) { return FromUnits(days, TicksPerDay); }
    static constexpr TimeSpan FromHours(double hours) { return FromUnits(hours, TicksPerHour); }
    static constexpr TimeSpan FromMinutes(double minutes) { return FromUnits(minutes, TicksPerMinute); }
    static constexpr TimeSpan FromSeconds(double seconds) { return FromUnits(seconds, TicksPerSecond); }
    static constexpr TimeSpan FromMilliseconds(double count) { return FromUnits(count, TicksPerMillisecond); }

    constexpr int64_t Ticks() const { return _ticks; }

    // The whole duration in one unit, with its fraction. For 36 hours TotalDays is 1.5, while Days
    // is 1 and Hours is 12.
    constexpr double TotalDays() const { return double(_ticks) / TicksPerDay; }
    constexpr double TotalHours() const { return double(_ticks) / TicksPerHour; }
    constexpr double TotalMinutes() const { return double(_ticks) / TicksPerMinute; }
    constexpr double TotalSeconds() const { return double(_ticks) / TicksPerSecond; }
    constexpr double TotalMilliseconds() const { return double(_ticks) / TicksPerMillisecond; }

    // The components, as in "1 day, 2 hours, 3 minutes". All are negative for a negative duration.
    constexpr int Days() const { return int(_ticks / TicksPerDay); }
    // Division truncates toward zero and the remainder keeps the sign, so minus 90 minutes gives
    // -1 hour and -30 minutes.
    constexpr int Hours() const { return int(_ticks / TicksPerHour % 24); }
    constexpr int Minutes() const { return int(_ticks / TicksPerMinute % 60); }
    constexpr int Seconds() const { return int(_ticks / TicksPerSecond % 60); }

    constexpr auto operator<=>(const TimeSpan&) const = default;

    // A sum overflows only when both operands have the same sign, so the sign of b tells which
    // limit was passed.
    constexpr friend TimeSpan operator+(TimeSpan a, TimeSpan b) {
        int64_t sum = 0;
        return __builtin_add_overflow(a._ticks, b._ticks, &sum) ? Longest(b._ticks < 0) : TimeSpan(sum);
    }
    // A difference overflows only when the signs differ. Subtracting a positive b can then only
    // have passed the lower limit.
    constexpr friend TimeSpan operator-(TimeSpan a, TimeSpan b) {
        int64_t difference = 0;
        return __builtin_sub_overflow(a._ticks, b._ticks, &difference) ? Longest(b._ticks > 0) : TimeSpan(difference);
    }
    // Subtracting from zero instead of negating the ticks lets the lowest value saturate to the
    // highest, since it has no positive counterpart in 64 bits.
    constexpr TimeSpan operator-() const { return TimeSpan() - *this; }
    constexpr TimeSpan& operator+=(TimeSpan other) { return *this = *this + other; }
    constexpr TimeSpan& operator-=(TimeSpan other) { return *this = *this - other; }

  private:
    static constexpr TimeSpan Longest(bool negative) { return TimeSpan(negative ? INT64_MIN : INT64_MAX); }

    // Converting a double outside the 64-bit range to an integer is undefined, so NaN and large
    // values are handled before the cast. NaN becomes a zero duration, and infinities become the
    // longest ones.
    static constexpr TimeSpan FromUnits(double count, int64_t ticksPerUnit) {
        // INT64_MAX has no exact double, but this power of two has. The upper check includes the
        // limit and the lower one does not, because minus 2 to the 63 still fits.
        constexpr double Limit = 9223372036854775808.0; // 2 to the 63
        double ticks = count * double(ticksPerUnit);
        // Only NaN differs from itself.
        if (ticks != ticks)
            return {};
        if (ticks >= Limit || ticks < -Limit)
            return Longest(ticks < 0);
        // The cast truncates, so adding half a tick away from zero rounds to the nearest: 2.5
        // becomes 3 and -2.5 becomes -3.
        return TimeSpan(int64_t(ticks < 0 ? ticks - 0.5 : ticks + 0.5));
    }

    int64_t _ticks = 0;
};

// The order matters, because DateTime::DayOfWeek casts a number from 0 to 6 to this type.
enum class DayOfWeek { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

/// A date and time in ticks of 100 nanoseconds since the start of year 1. It has no time zone: the owner knows whether
/// it is UTC or device time, and converts explicitly.
///
/// The range is `DateTime()` to the end of year 9999. Arithmetic saturates, so "never" stays "never".
class DateTime {
  public:
    constexpr DateTime() = default;
    // Every DateTime made from ticks is clamped here, which keeps the range valid for all other
    // methods. Negative ticks become the start of year 1.
    constexpr explicit DateTime(int64_t ticks) : _ticks(ticks < 0 ? 0 : ticks > LastTick ? LastTick : ticks) {}
    /// Throws for an invalid date or time.
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, int millisecond = 0);

    static constexpr DateTime Max() { return DateTime(LastTick); }

    /// The device's clock.
    static DateTime UtcNow();
    /// For tests: sets the clock, which then advances with `Time::RealNow`.
    static void SetUtcNow(DateTime now);

    static constexpr DateTime FromUnixSeconds(int64_t count) { return FromUnix(count, TimeSpan::TicksPerSecond); }
    static constexpr DateTime FromUnixMilliseconds(int64_t count) {
        return FromUnix(count, TimeSpan::TicksPerMillisecond);
    }

    /// Reads "2026-02-01", "2026/2/1 8:05", "2026/02/01 08:05:30" and "2026-02-01T08:05:30.1234567".
    static std::optional<DateTime> Parse(std::string_view text);

    static int DaysInMonth(int year, int month);

    constexpr int64_t Ticks() const { return _ticks; }
    constexpr int64_t UnixSeconds() const { return ToUnix(TimeSpan::TicksPerSecond); }
    constexpr int64_t UnixMilliseconds() const { return ToUnix(TimeSpan::TicksPerMillisecond); }

    int Year() const;
    int Month() const;
    int Day() const;
    constexpr int Hour() const { return TimeOfDay().Hours(); }
    constexpr int Minute() const { return TimeOfDay().Minutes(); }
    constexpr int Second() const { return TimeOfDay().Seconds(); }
    constexpr engine::DayOfWeek DayOfWeek() const {
        // Day 0 gives 1, Monday. Day 719'162, the first of 1970, gives 719'163 % 7 = 4, Thursday.
        return engine::DayOfWeek((_ticks / TimeSpan::TicksPerDay + 1) % 7); // the first day was a Monday
    }
    /// Midnight of the same day.
    constexpr DateTime Date() const { return *this - TimeOfDay(); }
    // Ticks are never negative, so this lies from zero to just under a day.
    constexpr TimeSpan TimeOfDay() const { return TimeSpan(_ticks % TimeSpan::TicksPerDay); }

    // A day is always 24 hours here. Fractions count, and NaN adds nothing.
    constexpr DateTime AddDays(double days) const { return *this + TimeSpan::FromDays(days); }
    constexpr DateTime AddHours(double hours) const { return *this + TimeSpan::FromHours(hours); }
    constexpr DateTime AddMinutes(double minutes) const { return *this + TimeSpan::FromMinutes(minutes); }
    constexpr DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }
    constexpr DateTime AddMilliseconds(double count) const { return *this + TimeSpan::FromMilliseconds(count); }
    /// The same day of another month, or that month's last day when it is shorter.
    DateTime AddMonths(int months) const;
    // February 29 becomes February 28 when the target year is not a leap year.
    DateTime AddYears(int years) const;

    /// Converts to the device's local time.
    DateTime ToDeviceTime() const;

    constexpr auto operator<=>(const DateTime&) const = default;

    // The sum saturates as a TimeSpan first, so even Max() plus the longest duration reaches the
    // clamp without wrapping.
    constexpr friend DateTime operator+(DateTime time, TimeSpan span) {
        return DateTime((TimeSpan(time._ticks) + span).Ticks());
    }
    constexpr friend DateTime operator-(DateTime time, TimeSpan span) {
        return DateTime((TimeSpan(time._ticks) - span).Ticks());
    }
    // Negative when a is earlier than b. Both counts are non-negative, so this cannot overflow.
    constexpr friend TimeSpan operator-(DateTime a, DateTime b) { return TimeSpan(a._ticks) - TimeSpan(b._ticks); }
    constexpr DateTime& operator+=(TimeSpan span) { return *this = *this + span; }
    constexpr DateTime& operator-=(TimeSpan span) { return *this = *this - span; }

  private:
    // Years 1 to 9999 have 3'652'059 days; the last tick is one before the next midnight.
    static constexpr int64_t LastTick = 3'652'059 * TimeSpan::TicksPerDay - 1;

    // 719'162 days lie between the start of year 1 and 1970.
    static constexpr DateTime UnixEpoch() { return DateTime(719'162 * TimeSpan::TicksPerDay); }
    static constexpr DateTime FromUnix(int64_t count, int64_t ticksPerUnit) {
        // Limits the count before multiplying, so the product cannot overflow. Counts that large
        // are far outside the calendar and end at its first or last tick anyway.
        int64_t most = INT64_MAX / ticksPerUnit;
        return UnixEpoch() + TimeSpan(std::clamp(count, -most, most) * ticksPerUnit);
    }
    constexpr int64_t ToUnix(int64_t ticksPerUnit) const {
        int64_t ticks = (*this - UnixEpoch()).Ticks();
        // Division truncates toward zero, so a negative remainder subtracts one more. Half a
        // second before 1970 gives 0 - 1 = -1 second, not 0.
        return ticks / ticksPerUnit - (ticks % ticksPerUnit < 0); // whole units, also before 1970
    }

    // Stays from 0 to LastTick.
    int64_t _ticks = 0;
};

} // namespace engine
