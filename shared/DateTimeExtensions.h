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

/// The date that a text without a year, such as "04-12" or "04-12 8:05", means in the seven weeks from `cycleStart` on:
/// the next one, or one of the two weeks before, when what began then may still go on. Empty for any other text.
std::optional<DateTime> ParseYearlyDate(const std::string& text, DateTime cycleStart);

/// Whether the next such day of a year begins within the span. In a month that is too short its last day counts.
bool IsNearFuture(DateTime date, TimeSpan span, int month, int day);

} // namespace Shared
