#pragma once
#include "client/Namespace.h"
#include "engine/app/ScopedState.h"
#include "engine/core/DateTime.h"
#include "engine/core/Task.h"
#include "shared/GameDay.h"

#include <string>

namespace Zav {

/// The server's clock, and the game's time formatting.
class DateTimeHelper {
  public:
    /// The server's time in UTC, independent of the device's clock.
    static DateTime Now() { return DateTime::UtcNow() + *_serverOffset; }
    /// Called with the time of every response.
    static void SetServerTime(DateTime now) { _serverOffset = now - DateTime::UtcNow(); }

    static DateTime Max(DateTime a, DateTime b) { return a < b ? b : a; }

    // Formats a date without converting its time zone. The default format has date and time.
    static std::string ToStringJP(DateTime date, std::string_view format = {});
    static std::string ToStringEN(DateTime date, std::string_view format = {});
    /// Formats the current game day, which begins some hours after midnight.
    static std::string GetNowStringJP(std::string_view format);

    /// The remaining time: "3 days left".
    static std::string GetRemainString(DateTime end);
    /// Whether the remaining time is worth showing: the end is neither long past nor a year away.
    static bool NeedsRemainString(DateTime end);
    /// Formats how long ago a player logged in.
    static std::string GetLastLoginString(DateTime date);

    static std::string GetDayOfWeekText(DayOfWeek day);
    /// Describes when an offer resets: every n days, on a weekday (Sunday is 0), or on a day of the month.
    static std::string GetResetItemDetailString(DateSelectCategory resetType, int resetValue);
    /// One bit for each day, beginning with Monday.
    static int ConvertDayOfWeekToBits(DayOfWeek day);

    /// Reports the remaining time twice a second, ending with zero. Cancellation ends it silently.
    static Task<> SetTimerAsync(DateTime end, std::function<void(TimeSpan left)> update, CancellationToken token);

    static bool IsAprilFool2024();
    static bool IsAprilFool2025();

  private:
    static inline PerApplication<TimeSpan> _serverOffset;
};

} // namespace Zav
