#include "client/api/DateTimeHelper.h"

#include "client/api/NamedText.h"
#include "engine/core/Format.h"
#include "shared/masters/CommonValueMaster.h"

namespace Zav {
namespace {

constexpr int DaysOfAYear = 365;

/// The largest unit that fits in the time, and how often.
template <size_t N>
std::string SayLongest(TimeSpan time, const NamedText (&daysHoursMinutes)[N], const NamedText& less) {
    const int counts[] = {time.Days(), int(time.TotalHours()), int(time.TotalMinutes())};
    static_assert(N == std::size(counts));
    for (size_t i = 0; i < N; ++i)
        if (counts[i] > 0)
            return Format(daysHoursMinutes[i].Get(), counts[i]);
    return less.Get();
}

/// A day of the game that begins on the first of April.
bool IsAprilFool(DateTime now, int year) {
    return DateTime(year, 4, 1, 8) <= now && now <= DateTime(year, 4, 2, 7, 59, 59);
}

} // namespace

std::string DateTimeHelper::ToStringJP(DateTime date, std::string_view format) {
    return ToJapaneseString(date, format);
}

std::string DateTimeHelper::ToStringEN(DateTime date, std::string_view format) { return ToString(date, format); }

std::string DateTimeHelper::GetNowStringJP(std::string_view format) {
    return ToStringJP(Now().AddHours(-GetValue(CommonValueType::GameLogicHours)), format);
}

std::string DateTimeHelper::GetRemainString(DateTime end) {
    static constexpr NamedText End{"End", "End"}, None{"None", "None"};
    static constexpr NamedText Remaining[] = {{"RemainingXDays", "{0} days left"},
                                              {"RemainingXHours", "{0} hours left"},
                                              {"RemainingXMinutes", "{0} minutes left"}};
    static constexpr NamedText LessThanOneMinute{"RemainingLessThanOneMinute", "Less than 1 minute left"};
    const TimeSpan left = end - Now();
    if (left < TimeSpan())
        return End.Get();
    if (left.Days() >= DaysOfAYear)
        return None.Get();
    return SayLongest(left, Remaining, LessThanOneMinute);
}

bool DateTimeHelper::NeedsRemainString(DateTime end) {
    const int days = (end - Now()).Days();
    return 0 <= days && days < DaysOfAYear;
}

std::string DateTimeHelper::GetLastLoginString(DateTime date) {
    static constexpr NamedText Ago[] = {{"LastLoginXDays", "{0} days ago"},
                                        {"LastLoginXHours", "{0} hours ago"},
                                        {"LastLoginXMinutes", "{0} minutes ago"}};
    static constexpr NamedText JustNow{"LastLoginJustNow", "Just now"};
    return SayLongest(Now() - date, Ago, JustNow);
}

std::string DateTimeHelper::GetDayOfWeekText(DayOfWeek day) {
    static constexpr NamedText Days[] = {{"Sunday", "Sunday"},       {"Monday", "Monday"},     {"Tuesday", "Tuesday"},
                                         {"Wednesday", "Wednesday"}, {"Thursday", "Thursday"}, {"Friday", "Friday"},
                                         {"Saturday", "Saturday"}};
    return Days[size_t(day) % std::size(Days)].Get();
}

int DateTimeHelper::ConvertDayOfWeekToBits(DayOfWeek day) { return 1 << (int(day) + 6) % 7; }

Task<> DateTimeHelper::SetTimerAsync(DateTime end, std::function<void(TimeSpan left)> update, CancellationToken token) {
    while (!token.IsCanceled()) {
        const TimeSpan left = end - Now();
        if (left <= TimeSpan()) {
            update(TimeSpan());
            co_return;
        }
        update(left);
        co_await Until([next = Time::RealNow() + 0.5, token] { return token.IsCanceled() || Time::RealNow() >= next; });
    }
}

bool DateTimeHelper::IsAprilFool2024() { return IsAprilFool(Now(), 2024); }
bool DateTimeHelper::IsAprilFool2025() { return IsAprilFool(Now(), 2025); }

} // namespace Zav
