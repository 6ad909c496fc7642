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

/// The first date from `earliest` on that a text without a year means, such as "04-12" or "04-12 8:05". Empty for any
/// other text.
std::optional<DateTime> ParseYearlyDate(const std::string& text, DateTime earliest);

/// Whether the next such day of a year begins within the span. In a month that is too short its last day counts.
bool IsNearFuture(DateTime date, TimeSpan span, int month, int day);

} // namespace Shared
