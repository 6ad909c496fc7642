/*
 * Turns server times into texts for players and answers questions about the game's calendar. Most
 * functions compare a given time with Now(), the server's clock, and so depend on the offset set
 * from its responses. Remaining time and last login share one formatter that names only the
 * largest unit.
 */
#include "client/api/DateTimeHelper.h"

#include "shared/DefinedGameTextType.h"
#include "shared/masters/CommonValueMaster.h"

namespace Zav {
namespace {

constexpr int DaysOfAYear = 365;

using Text = DefinedGameTextType;

/// Formats the time as a number of its largest unit.
std::string SayLongest(TimeSpan time, Text days, Text hours, Text minutes, Text less) {
    // Units are tried from large to small and the first positive one wins: 29 hours read as 1 day,
    // 90 minutes as 1 hour. At 45 seconds, or with a negative time, none is positive and the
    // `less` text is used.
    const std::pair<int, Text> units[] = {
        {time.Days(), days}, {int(time.TotalHours()), hours}, {int(time.TotalMinutes()), minutes}};
    for (auto [count, text] : units)
        if (count > 0)
            return Format(text, count);
    return ToText(less);
}

/// Whether the game day is April 1 of that year. It begins some hours after midnight.
bool IsAprilFool(DateTime now, int year) {
    return DateTime(year, 4, 1, 8) <= now && now <= DateTime(year, 4, 2, 7, 59, 59);
}

} // namespace

std::string DateTimeHelper::ToStringJP(DateTime date, std::string_view format) {
    return ToJapaneseString(date, format);
}

std::string DateTimeHelper::ToStringEN(DateTime date, std::string_view format) { return ToString(date, format); }

std::string DateTimeHelper::GetNowStringJP(std::string_view format) {
    // Moving the clock back makes the date change when the game day does. If the value were 4,
    // 03:00 would still format as 23:00 of the day before.
    return ToStringJP(Now().AddHours(-GetValue(CommonValueType::GameLogicHours)), format);
}

std::string DateTimeHelper::GetRemainString(DateTime end) {
    const TimeSpan left = end - Now();
    // An end that is exactly now has not passed yet and reads as less than a minute.
    if (left < TimeSpan())
        return ToText(Text::End);
    if (left.Days() >= DaysOfAYear)
        return ToText(Text::None);
    return SayLongest(left, Text::RemainingXDays, Text::RemainingXHours, Text::RemainingXMinutes,
                      Text::RemainingLessThanOneMinute);
}

bool DateTimeHelper::NeedsRemainString(DateTime end) {
    // The upper limit matches GetRemainString: 364 days are shown, 365 are not.
    const int days = (end - Now()).Days();
    return 0 <= days && days < DaysOfAYear;
}

std::string DateTimeHelper::GetLastLoginString(DateTime date) {
    // A login slightly ahead of the clock gives a negative time and reads as just now.
    return SayLongest(Now() - date, Text::LastLoginXDays, Text::LastLoginXHours, Text::LastLoginXMinutes,
                      Text::LastLoginJustNow);
}

std::string DateTimeHelper::GetDayOfWeekText(DayOfWeek day) {
    static constexpr Text Days[] = {Text::Sunday,   Text::Monday, Text::Tuesday, Text::Wednesday,
                                    Text::Thursday, Text::Friday, Text::Saturday};
    // The remainder keeps the index inside the table, so a 7 also means Sunday.
    return ToText(Days[size_t(day) % std::size(Days)]);
}

std::string DateTimeHelper::GetResetItemDetailString(DateSelectCategory resetType, int resetValue) {
    switch (resetType) {
    case DateSelectCategory::Daily:
        // Intervals of 0 and 1 both mean daily.
        return resetValue <= 1 ? ToText(Text::ResetEveryDay) : Format(Text::ResetEveryXDays, resetValue);
    case DateSelectCategory::Weekly:
        return Format(Text::ResetWeekly, GetDayOfWeekText(DayOfWeek(resetValue)));
    case DateSelectCategory::Monthly:
        return Format(Text::ResetMonthly, resetValue);
    default:
        return {};
    }
}

// Monday (1) gives (1 + 6) % 7 = 0 and so bit value 1; Sunday (0) gives 6 and so 64. The remainder
// is taken before the shift.
int DateTimeHelper::ConvertDayOfWeekToBits(DayOfWeek day) { return 1 << (int(day) + 6) % 7; }

Task<> DateTimeHelper::SetTimerAsync(DateTime end, std::function<void(TimeSpan left)> update, CancellationToken token) {
    while (!token.IsCanceled()) {
        // The rest is computed from the clock each round, so waiting errors do not add up and a
        // corrected server time takes effect.
        const TimeSpan left = end - Now();
        if (left <= TimeSpan()) {
            update(TimeSpan());
            co_return;
        }
        update(left);
        // The wait also watches the token, so cancellation need not sit out the half second. The
        // loop condition then ends the task without another update.
        co_await Until([next = Time::RealNow() + 0.5, token] { return token.IsCanceled() || Time::RealNow() >= next; });
    }
}

bool DateTimeHelper::IsAprilFool2024() { return IsAprilFool(Now(), 2024); }
bool DateTimeHelper::IsAprilFool2025() { return IsAprilFool(Now(), 2025); }

} // namespace Zav
