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

/// How often something begins anew.
ENUM(DateSelectCategory, None, Daily, Weekly, Monthly)

struct ResetPeriod {
    DateTime Start;
    DateTime Next; ///< when the one after it starts
};

/// The period around a time, in days of the game. The value is how many days it has, counted from the first one; the
/// day of the week (0 is Sunday) or of the month on which it begins. Without periods everything is one.
ResetPeriod GetResetPeriod(DateSelectCategory type, int value, DateTime first, DateTime time);

} // namespace Shared
