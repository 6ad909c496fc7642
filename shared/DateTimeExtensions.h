#pragma once
#include "engine/core/DateTime.h"
#include "shared/Namespace.h"

namespace Shared {

/// The nearest whole second.
DateTime RoundMillisecond(DateTime time);

/// Whether it is still night: before six o'clock.
bool IsMidnight(DateTime time);

/// A day of a month, or its last one when it is shorter.
DateTime DayOfMonth(int year, int month, int day);

/// Whether the next such day of a year begins within the span. In a month that is too short its last day counts.
bool IsNearFuture(DateTime date, TimeSpan span, int month, int day);

} // namespace Shared
