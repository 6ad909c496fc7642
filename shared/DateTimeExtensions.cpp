/*
 * Date helpers for rounding, for days in short months and for dates that recur each year.
 */
#include "shared/DateTimeExtensions.h"

namespace Shared {

DateTime RoundMillisecond(DateTime time) {
    // Adds half a second, then cuts off the fraction: 1.4 s becomes 1.9 and then 1, while 1.5 s
    // becomes 2.
    const int64_t ticks = time.Ticks() + TimeSpan::TicksPerSecond / 2;
    return DateTime(ticks - ticks % TimeSpan::TicksPerSecond);
}

bool IsMidnight(DateTime time) { return time.Hour() < 6; }

DateTime DayOfMonth(int year, int month, int day) {
    return DateTime(year, month, std::min(day, DateTime::DaysInMonth(year, month)));
}

std::optional<DateTime> ParseYearlyDate(const std::string& text, DateTime cycleStart) {
    constexpr int LongestTerm = 14, MostYearsBetweenLeapDays = 8;
    // With a cycle start of 2024-01-05 this is 2023-12-22, so "12-25" means 2023 and "01-10" means
    // 2024.
    const DateTime earliest = cycleStart.AddDays(-LongestTerm);
    for (int year = earliest.Year(); year <= earliest.Year() + MostYearsBetweenLeapDays; ++year)
        if (const auto date = DateTime::Parse(std::to_string(year) + "-" + text); date && *date >= earliest)
            return date;
    return std::nullopt;
}

bool IsNearFuture(DateTime date, TimeSpan span, int month, int day) {
    DateTime next = DayOfMonth(date.Year(), month, day);
    // This year's day is over; today itself still counts.
    if (next < date.Date())
        next = DayOfMonth(date.Year() + 1, month, day);
    return date + span >= next;
}

} // namespace Shared
