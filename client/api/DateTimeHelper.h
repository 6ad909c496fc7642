#pragma once
#include "client/Namespace.h"
#include "engine/core/DateTime.h"
#include "engine/core/Task.h"
#include "shared/GameDay.h"

#include <string>

namespace Zav {

/// The server's clock, and how the game speaks of times.
class DateTimeHelper {
  public:
    /// UTC, whatever clock the device has.
    static DateTime Now() { return DateTime::UtcNow() + _serverOffset; }
    /// Called with what every answer says.
    static void SetServerTime(DateTime now) { _serverOffset = now - DateTime::UtcNow(); }

    static DateTime Max(DateTime a, DateTime b) { return a < b ? b : a; }

    // A date as it is: no time zone is changed. Without a format, date and time.
    static std::string ToStringJP(DateTime date, std::string_view format = {});
    static std::string ToStringEN(DateTime date, std::string_view format = {});
    /// The day of the game, which begins some hours after midnight.
    static std::string GetNowStringJP(std::string_view format);

    /// How long it is until then: "3 days left".
    static std::string GetRemainString(DateTime end);
    /// Whether that is worth saying: the end is neither long past nor a year away.
    static bool NeedsRemainString(DateTime end);
    /// How long ago somebody logged in.
    static std::string GetLastLoginString(DateTime date);

    static std::string GetDayOfWeekText(DayOfWeek day);
    /// When an offer can be taken anew: every so many days, on a day of the week (Sunday is 0), on a day of the month.
    static std::string GetResetItemDetailString(DateSelectCategory resetType, int resetValue);
    /// One bit for each day, beginning with Monday.
    static int ConvertDayOfWeekToBits(DayOfWeek day);

    /// Tells twice a second how much time is left, and ends with zero. When it is cancelled, it ends without a word.
    static Task<> SetTimerAsync(DateTime end, std::function<void(TimeSpan left)> update, CancellationToken token);

    static bool IsAprilFool2024();
    static bool IsAprilFool2025();

  private:
    static inline TimeSpan _serverOffset;
};

} // namespace Zav
