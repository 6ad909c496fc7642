/*
 * Works out when each reminder is due and schedules them all at the moment the player leaves the
 * application. `Awake` connects the application events; on leaving, `RegisterNotifications` lets
 * the helpers fill one map from kind to server time, then turns each time into seconds from now.
 * `RegisterNotification` drops what is past, disabled or unwanted at midnight and passes the rest
 * to the back end. Nothing is scheduled until the permission request has completed, and a return
 * to the foreground removes everything again.
 */
#include "client/ui/notifications/LocalNotificationManager.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/player/AutoTraining.h"
#include "client/data/player/Player.h"
#include "engine/device/ApplicationEvents.h"
#include "shared/DateTimeExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/QuestMapMaster.h"
#include "shared/masters/Term.h"
#include "shared/player/StaminaManager.h"

COMPONENT(Zav::LocalNotificationManager)

namespace Zav {
namespace {

using enum LocalNotificationKind;
/// The times of the reminders on the server's clock.
using Reminders = std::map<LocalNotificationKind, DateTime>;

constexpr TimeSpan LoginRetentionSpan = TimeSpan::FromHours(24);
constexpr TimeSpan BirthdayNotice = TimeSpan::FromDays(7);

// Relies on the numbered variants of a kind having consecutive enum values:
// `NavigationBirthdayOther + 2` must be its third variant.
LocalNotificationKind operator+(LocalNotificationKind first, int offset) {
    return LocalNotificationKind(int(first) + offset);
}

void AddAutoTraining(Reminders& reminders) {
    const auto status = AutoTrainingRepository::GetAutoTrainingStatusCache();
    if (!status || !status->IsAutoTrainingRunning())
        return;
    // Times that have already passed may be entered here, because `RegisterNotification` drops
    // them.
    const DateTime end = status->TrainingCompleteDateTime;
    reminders[AutoTrainingComplete] = end;
    reminders[AutoTrainingCompleteAfter12h] = end.AddHours(12);
    reminders[AutoTrainingCompleteAfter7Day] = end.AddDays(7);
    reminders[AutoTrainingCompleteAfter21Day] = end.AddDays(21);
}

void AddBirthdays(Reminders& reminders, DateTime now) {
    const auto navigator = GetNavigatorCard();
    if (!navigator)
        return;
    const int navigatorId = CardMaster::Get(navigator->Id)->Character()->CharacterId();
    int others = 0;
    for (const auto& character : CharacterMaster::GetList()) {
        const int month = character->BirthdayMonth(), day = character->BirthdayDay();
        if (!character->HasValidBirthday() || !IsNearFuture(now, BirthdayNotice, month, day))
            continue;
        // A birthday in a lower month than the current one belongs to next year: on 28 December, 2
        // January gives 1 < 12 and so adds one year. The day starts at the hour of the game's
        // logic, not at 0:00.
        const DateTime start = DayOfMonth(now.Year() + (month < now.Month()), month, day)
                                   .AddHours(GetValue(CommonValueType::GameLogicHours));
        if (character->CharacterId() == navigatorId) {
            reminders[NavigationBirthdaySelfAtMidnight] = start;
            reminders[NavigationBirthdaySelf] = start.AddHours(12);
        } else if (others < LocalNotificationManager::MaxOtherNotificationCount) {
            reminders[NavigationBirthdayOtherAtMidnight + others] = start;
            reminders[NavigationBirthdayOther + others] = start.AddHours(12);
            ++others;
        }
    }
}

/// A tour no longer counts as cleared if it has been reset since the client's last update.
bool IsCleared(const QuestMapMaster& map, DateTime now) {
    // For a daily reset, a map cleared yesterday had its next reset this morning as seen from the
    // last update, but has it tomorrow as seen from now. The earlier date shows that a reset lies
    // between, so the map is open again.
    return std::ranges::count(Player::Data()->ClearedQuestIds, map.Id) > 0 &&
           !(map.HasReset() && map.GetNextResetDate(Player::LastUpdateClearedQuestData()) < map.GetNextResetDate(now));
}

void AddQuestDeadlines(Reminders& reminders, DateTime now) {
    std::map<DateTime, DateSelectCategory> warnings; // if several share a time, the lowest reset type is used
    for (const auto& map : QuestMapMaster::GetList()) {
        if (!Shared::IsValidTerm(*map, now) || !(map->HasReset() || map->HasDeadline()) || IsCleared(*map, now))
            continue;
        // A map that ends before its next reset is due at its end.
        const DateTime deadline = map->HasReset() ? std::min(map->GetNextResetDate(now), map->EndDate) : map->EndDate;
        // Adding 59 seconds and cutting to the minute rounds up. With a notice of 3 hours,
        // deadlines of 04:59:59 and 05:00:00 give 02:00:58 and 02:00:59, both cut to 02:00:00, so
        // they share one warning.
        const DateTime late =
            deadline.AddHours(-GetValue(CommonValueType::QuestPushNotificationBeforeHours)).AddSeconds(59);
        const DateTime time(late.Ticks() - late.Ticks() % TimeSpan::TicksPerMinute);
        // Skipping past warnings here keeps them from using up the limited slots below.
        if (time > now) {
            auto& type = warnings.try_emplace(time, map->ResetType).first->second;
            type = std::min(type, map->ResetType);
        }
    }
    // Indexed by the number of the reset type, so the order must match that enum; `at` throws for
    // a type beyond the last entry.
    constexpr std::array FirstKinds{QuestBeforeEndResetNone, QuestBeforeEndResetDaily, QuestBeforeEndResetWeekly,
                                    QuestBeforeEndResetMonthly};
    std::map<DateSelectCategory, int> counts;
    // The map is sorted by time, so the earliest warnings of each type get the slots. Of four
    // daily ones, the first three take offsets 0, 1 and 2, and the fourth is left out.
    for (const auto& [time, type] : warnings)
        if (counts[type] < LocalNotificationManager::MaxQuestBeforeEndNotificationCount)
            reminders[FirstKinds.at(size_t(type)) + counts[type]++] = time;
}

} // namespace

LocalNotificationManager& LocalNotificationManager::Create() {
    return *AssetStore::BuiltIn()
                ->Load<Template>("ui/notifications/LocalNotifications")
                ->Instantiate()
                .GetComponent<LocalNotificationManager>();
}

void LocalNotificationManager::Awake() {
    _instance = this;
    _localNotification = std::make_unique<AndroidLocalNotification>();
    // A failure must not prevent the application from pausing or quitting.
    const auto leave = [this] { Scheduler::Call([this] { RegisterNotifications(); }); };
    ApplicationEvents::Quitting().Subscribe(leave).AddTo(*this);
    // Either event may arrive in either state, so the current state decides and not the event.
    Merge(ApplicationEvents::Paused(), ApplicationEvents::Focused())
        .Subscribe([this, leave] { ApplicationEvents::IsInBackground() ? leave() : _localNotification->RemoveAll(); })
        .AddTo(*this);
    InitializeAsync().Forget();
}

Task<> LocalNotificationManager::InitializeAsync() {
    co_await _localNotification->RequestNotificationPermissionAsync();
    _isInitialized = true;
    // Loses no reminder of this run, since none could be scheduled before the flag was set and
    // there is no await in between.
    _localNotification->RemoveAll(); // reminders from an earlier run
}

void LocalNotificationManager::RegisterNotifications() {
    const DateTime now = DateTimeHelper::Now();
    // Before login this is the only reminder, as the others need the player's data.
    Reminders reminders{{Retention24h, now + LoginRetentionSpan}};
    if (Player::Data()) {
        reminders[VoltageMax] = now + StaminaManager(*Player::Data(), now).GetMaxRecoveryTime(StaminaCategory::Voltage);
        AddAutoTraining(reminders);
        AddBirthdays(reminders, now);
        AddQuestDeadlines(reminders, now);
    }
    const auto saveData = LocalNotificationSaveData::Load();
    // The limits apply before the cast, because converting a double outside the range of int is
    // undefined. A past time becomes 0 and is then ignored.
    for (const auto& [kind, time] : reminders)
        RegisterNotification(kind, int(std::clamp<double>((time - now).TotalSeconds(), 0, INT_MAX)), saveData);
}

void LocalNotificationManager::RegisterNotification(LocalNotificationKind kind, int elapsedTime,
                                                    const LocalNotificationSaveData& saveData) {
    if (elapsedTime < 1 || !_isInitialized || std::ranges::count(saveData.DisabledKinds, kind) > 0)
        return;
    // Midnight is judged by the device's local time, at which the player would be disturbed, and
    // not by the server's clock.
    if (saveData.MidnightDisabled && IsMidnight(DateTime::UtcNow().AddSeconds(elapsedTime).ToDeviceTime()))
        return;
    _localNotification->Add(kind, elapsedTime);
}

} // namespace Zav
