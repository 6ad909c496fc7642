#pragma once
#include "engine/core/DateTime.h"
#include "engine/core/Enum.h"
#include "shared/Namespace.h"

namespace Shared {

/// The day of the game that a time belongs to, as a date. It begins some hours after midnight, see
/// `CommonValueType::GameLogicHours`.
DateTime GameDayOf(DateTime time);
/// The time at which a day of the game begins.
DateTime StartOfGameDay(DateTime day);

/// How often something resets.
ENUM(DateSelectCategory, None, Daily, Weekly, Monthly)

struct ResetPeriod {
    DateTime Start;
    DateTime Next; ///< when the one after it starts
};

/// The reset period that contains a time, in game days. Depending on the type, the value is the period's length in
/// days, its first weekday (0 is Sunday) or its first day of the month. Without a type there is a single period.
ResetPeriod GetResetPeriod(DateSelectCategory type, int value, DateTime first, DateTime time);

} // namespace Shared
