#include "engine/core/Text.h"
#include "localserver/game/Answering.h"
#include "localserver/game/Feature.h"
#include "shared/DateTimeExtensions.h"
#include "shared/outgame/Enums.h"
#include "shared/services/INotificationService.h"

namespace LocalServer {
namespace {

/// An alarm that was missed by more than this, because the game was closed, stays silent.
constexpr TimeSpan Patience = TimeSpan::FromMinutes(15);

constexpr std::string_view Nameless = "Alarm"; ///< the title of an alarm that got none

struct Alarm {
    PushNotificationSchedule schedule; ///< active unless the player has switched it off
    std::optional<DateTime> due;       ///< none when it is off, or has rung and does not repeat

    FIELDS(schedule, due)
};

struct Alarms {
    static constexpr std::string_view Key = "Alarms";

    OrderedMap<int, Alarm> bySlot;

    FIELDS(bySlot)
};

bool RingsOn(const PushNotificationSchedule& alarm, DateTime day) {
    const DateTime chosen = alarm.ScheduledDateTime;
    switch (alarm.PushType) {
    case PushNotificationType::AtWeekdayAlarm:
        return alarm.ScheduledDaysOfWeek & 1 << int(day.DayOfWeek());
    case PushNotificationType::AtDayAlarm:
        return day == DayOfMonth(day.Year(), day.Month(), chosen.Day());
    case PushNotificationType::AtMonthAndDayAlarm:
        return day == DayOfMonth(day.Year(), chosen.Month(), chosen.Day());
    default:
        return true;
    }
}

std::optional<DateTime> FindNextRing(const PushNotificationSchedule& alarm, DateTime after) {
    if (!alarm.IsActive)
        return {};
    if (alarm.PushType == PushNotificationType::ExactDateAlarm)
        return alarm.ScheduledDateTime > after ? std::optional(alarm.ScheduledDateTime) : std::nullopt;
    for (int days = 0; days <= 366; ++days) {
        const DateTime day = after.Date().AddDays(days), time = day + alarm.ScheduledDateTime.TimeOfDay();
        if (time > after && RingsOn(alarm, day))
            return time;
    }
    return {};
}

StringInputResponse CheckTitle(Player&, const std::string& title) {
    std::string accepted;
    return Player::Write(accepted, title, CommonValueType::AlarmTitleMaxLength);
}

void SetAlarm(Player& player, PushNotificationSchedule alarm) {
    using enum PushNotificationType;
    Require(
        std::ranges::count(ValuesOf<RemoteNotificationCategory>(), RemoteNotificationCategory(alarm.SettingSlotIdx)));
    Require(ExactDateAlarm <= alarm.PushType && alarm.PushType <= AtMonthAndDayAlarm);
    alarm.Title = CheckTitle(player, alarm.Title).Text;
    if (Trim(alarm.Title).empty())
        alarm.Title = Nameless;
    // For an alarm on a date, repeating means every year.
    if (alarm.PushType == ExactDateAlarm || alarm.PushType == AtMonthAndDayAlarm)
        alarm.PushType = alarm.IsRepeat ? AtMonthAndDayAlarm : ExactDateAlarm;
    Alarm& stored = player.State<Alarms>().bySlot[alarm.SettingSlotIdx];
    // The list shows an alarm that has rung as off. It was not switched off, so it rings again at another time.
    const auto timeOf = [](const PushNotificationSchedule& schedule) {
        return std::pair(schedule.ScheduledDateTime, schedule.ScheduledDaysOfWeek);
    };
    alarm.IsActive |= stored.schedule.IsActive && !stored.due && timeOf(alarm) != timeOf(stored.schedule);
    stored = {alarm, FindNextRing(alarm, player.now)};
}

/// Sends the due messages, and tells the client when to ask again.
void Ring(Player& player, const Answering& answer) {
    for (auto& [slot, alarm] : player.State<Alarms>().bySlot) {
        auto& [schedule, due] = alarm;
        if (due && *due <= player.now) {
            if (schedule.IsRepeat && player.now - *due > Patience)
                due = FindNextRing(schedule, player.now - Patience);
            if (due && *due <= player.now && player.now - *due <= Patience)
                answer.notices.PushMessages.push_back({schedule.Title, Format("Your alarm for {0:HH:mm}", *due)});
            due = schedule.IsRepeat ? FindNextRing(schedule, player.now) : std::nullopt;
        }
        if (due)
            answer.notices.NextPushTime = std::min(answer.notices.NextPushTime.value_or(*due), *due);
    }
}

} // namespace

FEATURE(Alarms) {
    feature.Answer(&INotificationService::GetPushNotificationSchedulesAsync, [](Player& player) {
        PushNotificationScheduleResponse response;
        for (const auto& [slot, alarm] : player.State<Alarms>().bySlot)
            response.PushNotificationSchedules.emplace_back(alarm.schedule).IsActive = alarm.due.has_value();
        return response;
    });
    feature.Answer(&INotificationService::SetPushNotificationScheduleAsync, SetAlarm);
    feature.Answer(&INotificationService::RemovePushNotificationScheduleAsync,
                   [](Player& player, int slot) { player.State<Alarms>().bySlot.erase(slot); });
    feature.Answer(&INotificationService::CheckAlarmTitleLengthAsync, CheckTitle);
    feature.On<Answering>(Ring);
    feature.On<LoggedIn>([](Player& player, auto&) {
        for (auto& [slot, alarm] : player.State<Alarms>().bySlot) {
            if (alarm.schedule.Title == "Not set") // how older accounts have stored an alarm without a name
                alarm.schedule.Title = Nameless;
            if (alarm.due > player.now) // the clock may have gone back since the next ring was found
                alarm.due = FindNextRing(alarm.schedule, player.now);
        }
    });
}

} // namespace LocalServer
