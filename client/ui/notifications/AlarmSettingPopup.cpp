/*
 * Shows one cell for each alarm slot and lets the player edit, delete or switch the alarms. The
 * cells don't patch the list themselves: after a change they call the callback from their context,
 * which fetches all alarms again, so the list shows what the server has stored. Empty slots are
 * edited through the selection of the list, stored ones through the buttons and toggles of their
 * cell. `TryStoreAlarmAsync` is the common way to save, for the toggles here and for the detail
 * popup.
 */
#include "client/ui/notifications/AlarmSettingPopup.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/api/Notices.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/notifications/AlarmSettingDetailPopup.h"
#include "shared/services/INotificationService.h"

COMPONENT(Zav::AlarmSettingCell)
COMPONENT(Zav::AlarmSettingListView)
COMPONENT(Zav::AlarmSettingPopup)

namespace Zav {
namespace {

// Both arguments are taken by value because they must last until the popup closes. The list is
// reloaded even if the player cancelled.
Task<> EditAlarmAsync(PushNotificationSchedule alarm, std::function<void()> reload) {
    co_await ShowPopupAndWaitAsync<AlarmSettingDetailPopup>(std::move(alarm));
    reload();
}

} // namespace

std::string AlarmSettingConsts::GetWeekDefinedType(AlarmNotificationDayOfWeek day) {
    using enum DefinedGameTextType;
    constexpr std::array names{AlarmSunday,   AlarmMonday, AlarmTuesday, AlarmWednesday,
                               AlarmThursday, AlarmFriday, AlarmSaturday};
    // Compares with one bit at a time: 4 is 1 << 2 and gives Tuesday, while 3 matches no single
    // day and throws.
    for (size_t i = 0; i < names.size(); ++i)
        if (int(day) == 1 << i)
            return ToText(names[i]);
    if (day != AlarmNotificationDayOfWeek::None)
        throw engine::Error("not a single day of the week: " + std::to_string(int(day)));
    return "";
}

Task<bool> TryStoreAlarmAsync(PushNotificationScheduleRequest alarm, bool hasNewTime) {
    using enum PushNotificationType;
    // A yearly alarm that doesn't repeat has only one moment too. Daily, weekly and monthly alarms
    // are never refused, as they have a next time.
    const bool isOnce = (alarm.PushType == ExactDateAlarm || alarm.PushType == AtMonthAndDayAlarm) && !alarm.IsRepeat;
    // An alarm that is off and keeps its time passes, so one that rang yesterday can be switched
    // off but not on again.
    if ((alarm.IsActive || hasNewTime) && isOnce && alarm.ScheduledDateTime <= DateTimeHelper::Now()) {
        co_await Popup().ShowOkPopupAsync("This time has already passed.");
        co_return false;
    }
    co_await ApiClient::Create<INotificationService>().SetPushNotificationScheduleAsync(alarm);
    co_return true;
}

std::string AlarmSettingCell::GetDateText(const PushNotificationSchedule& alarm) {
    const DateTime time = alarm.ScheduledDateTime;
    switch (alarm.PushType) {
    case PushNotificationType::ExactDateAlarm:
        return DateTimeHelper::ToStringJP(time, "yyyy/MM/dd");
    case PushNotificationType::AtHourAlarm:
        return ToText(DefinedGameTextType::AlarmEveryDay);
    case PushNotificationType::AtDayAlarm:
        return Format(DefinedGameTextType::AlarmEveryMonth, time.Day());
    case PushNotificationType::AtMonthAndDayAlarm:
        return Format(DefinedGameTextType::AlarmEveryYear, Format("{0}/{1}", time.Month(), time.Day()));
    case PushNotificationType::AtWeekdayAlarm: {
        std::string line;
        // Goes through the bits from Sunday (1) to Saturday (64). All days are listed, and the
        // chosen ones are brighter: a mask of 5 highlights Sunday and Tuesday.
        for (int day = 1; day < 1 << 7; day <<= 1)
            line += Format("<color={0}>{1}</color> ", alarm.ScheduledDaysOfWeek & day ? "#FFFFFF" : "#606060",
                           AlarmSettingConsts::GetWeekDefinedType(AlarmNotificationDayOfWeek(day)));
        return line;
    }
    default:
        return "";
    }
}

void AlarmSettingCell::Awake() {
    AddSE(_alarmEditButton->OnClick()).Subscribe([this] { EditAsync().Forget(); });
    AddSE(_alarmDeleteButton->OnClick()).Subscribe([this] { DeleteAsync().Forget(); });
    // Both toggles share a handler, which reads the state of both.
    for (const auto& toggle : {_alarmOnToggle, _alarmIsRepeatToggle})
        AddSE(toggle->OnChanged(), OutgameSE::Select).Subscribe([this] { SwitchAsync().Forget(); });
}

void AlarmSettingCell::UpdateData(const AlarmSlot& slot) {
    const auto& [alarm, isStored] = slot;
    _alarmData = alarm;
    // Only an empty slot is clickable as a whole; a stored alarm has its own edit button.
    _button->SetInteractable(!isStored);
    _stored->SetActive(isStored);
    _empty->SetActive(!isStored);
    // Set silently, because a change event would make `SwitchAsync` store the alarm again.
    _alarmOnToggle->SetOnSilently(alarm.IsActive);
    _alarmIsRepeatToggle->SetOnSilently(alarm.IsRepeat);
    _alarmTitleText->SetText(isStored ? alarm.Title : ToText(DefinedGameTextType::NotSet));
    _alarmDateText->SetText(GetDateText(alarm));
    _alarmTimeText->SetText(DateTimeHelper::ToStringJP(alarm.ScheduledDateTime, "HH:mm"));
}

Task<> AlarmSettingCell::EditAsync() { return EditAlarmAsync(_alarmData, Context().OnChangeAlarmSetting); }

Task<> AlarmSettingCell::DeleteAsync() {
    // The slot and the callback are copied before the first wait, since a reload can give this
    // cell another alarm while the confirmation is open.
    const int slot = _alarmData.SettingSlotIdx;
    const auto reload = Context().OnChangeAlarmSetting;
    if (!co_await Popup::ForDeletion().ShowOkCancelPopupAsync(DefinedGameTextType::AlarmDeleteConfirm))
        co_return;
    co_await ApiClient::Create<INotificationService>().RemovePushNotificationScheduleAsync(slot);
    reload();
}

Task<> AlarmSettingCell::SwitchAsync() {
    // The change is made to a copy, so `_alarmData` still holds the previous state if the request
    // fails.
    auto changed = _alarmData;
    changed.IsActive = _alarmOnToggle->IsOn();
    changed.IsRepeat = _alarmIsRepeatToggle->IsOn();
    const auto reload = Context().OnChangeAlarmSetting;
    try {
        co_await TryStoreAlarmAsync(changed);
    } catch (...) {
        // Puts the toggles back to the previous state, as no reload follows a failure. The cell
        // may be gone by now.
        if (IsAlive())
            UpdateData({_alarmData, true});
        throw;
    }
    // Also runs when the alarm was refused, which brings the toggles back to the stored state.
    reload();
}

Task<> AlarmSettingPopup::ShowAsync() {
    // An edit or deletion can outlast this popup, so the callback checks that it still exists.
    const auto reload = [self = Ptr<AlarmSettingPopup>(this)] {
        if (self)
            self->SetAlarmDataAsync().Forget();
    };
    SetTitle(DefinedGameTextType::AlarmList);
    _alarmSettingListView->Initialize({reload});
    // The first load is awaited, so the popup opens with its list filled.
    co_await SetAlarmDataAsync();
    AddSE(_alarmSettingListView->OnSelected()).Subscribe([reload](const AlarmSlot& slot) {
        EditAlarmAsync(slot.first, reload).Forget();
    });
    // The notices come from outside this popup, so the subscription is bound to its lifetime.
    OnResponseNotices()
        .Subscribe([reload](const ResponseNotices& notices) {
            if (!notices.PushMessages.empty()) // an alarm that has rung may be off now
                reload();
        })
        .AddTo(*this);
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
}

Task<> AlarmSettingPopup::SetAlarmDataAsync() {
    const auto response = co_await ApiClient::Create<INotificationService>().GetPushNotificationSchedulesAsync();
    if (!IsAlive())
        co_return;
    const auto& stored = response.PushNotificationSchedules;
    std::vector<AlarmSlot> slots;
    // The value of the category is the slot number. Every category gets a cell, in a fixed order,
    // whatever the order of the response.
    for (const auto category : ValuesOf<RemoteNotificationCategory>()) {
        const auto found = std::ranges::find(stored, int(category), &PushNotificationSchedule::SettingSlotIdx);
        // `IsActive` is preset so that a new alarm is on once it is saved.
        const PushNotificationSchedule unset{.SettingSlotIdx = int(category), .IsActive = true};
        slots.push_back({{found != stored.end() ? *found : unset}, found != stored.end()});
    }
    // Passing the current position keeps the list from jumping when it is reloaded.
    _alarmSettingListView->SetList(std::move(slots), _alarmSettingListView->GetContentPosition());
}

} // namespace Zav
