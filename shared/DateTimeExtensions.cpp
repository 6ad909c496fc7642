#include "shared/DateTimeExtensions.h"

namespace Shared {

DateTime RoundMillisecond(DateTime time) {
    const int64_t ticks = time.Ticks() + TimeSpan::TicksPerSecond / 2;
    return DateTime(ticks - ticks % TimeSpan::TicksPerSecond);
}

bool IsMidnight(DateTime time) { return time.Hour() < 6; }

bool IsNearFuture(DateTime date, TimeSpan span, int month, int day) {
    auto dayOf = [&](int year) { return DateTime(year, month, std::min(day, DateTime::DaysInMonth(year, month))); };
    DateTime next = dayOf(date.Year());
    if (next < date.Date())
        next = dayOf(date.Year() + 1);
    return date + span >= next;
}

} // namespace Shared
