/*
 * Converts between clock time and game days, and finds the reset period around a time. Periods are
 * worked out in whole game days and become clock times only at the end.
 */
#include "shared/GameDay.h"

#include "shared/DateTimeExtensions.h"
#include "shared/masters/CommonValueMaster.h"

namespace Shared {

// If the day begins at 4 o'clock, 03:00 on May 2 belongs to May 1.
DateTime GameDayOf(DateTime time) { return time.AddHours(-GetValue(CommonValueType::GameLogicHours)).Date(); }
DateTime StartOfGameDay(DateTime day) { return day.Date().AddHours(GetValue(CommonValueType::GameLogicHours)); }

ResetPeriod GetResetPeriod(DateSelectCategory type, int value, DateTime first, DateTime time) {
    const DateTime today = GameDayOf(time);
    DateTime start, next;
    switch (type) {
    case DateSelectCategory::None:
        return {DateTime(), DateTime::Max()};
    case DateSelectCategory::Daily: {
        const int length = std::max(value, 1);
        const int passed = (today - GameDayOf(first)).Days() % length;
        // The remainder is negative before `first`: with a length of 7 and three days to go, -3
        // becomes 4, so the period began seven days before `first`.
        start = today.AddDays(-(passed < 0 ? passed + length : passed));
        next = start.AddDays(length);
        break;
    }
    case DateSelectCategory::Weekly:
        // Days since the last such weekday: on a Sunday (0) with value 1 it is 6, on a Monday 0.
        start = today.AddDays(-((int(today.DayOfWeek()) - value % 7 + 7) % 7));
        next = start.AddDays(7);
        break;
    case DateSelectCategory::Monthly: {
        auto startIn = [&](int months) {
            const DateTime month = today.AddMonths(months);
            return DayOfMonth(month.Year(), month.Month(), std::max(value, 1));
        };
        // With value 31 on April 15, April's start is the 30th and still ahead, so the period runs
        // from March 31 to April 30.
        const bool hasBegun = startIn(0) <= today;
        start = startIn(hasBegun ? 0 : -1);
        next = startIn(hasBegun ? 1 : 0);
        break;
    }
    }
    return {StartOfGameDay(start), StartOfGameDay(next)};
}

} // namespace Shared
