/*
 * Puts one alarm into the controls of a popup and sends the edited result to the server.
 * `ShowAsync` keeps the alarm in `_notificationData`, which `Fill` copies into the spinners and
 * toggles. `SaveAsync` reads the controls back and uses the kept alarm for the fields that have no
 * control, and to tell whether the time was changed. The title is also checked by the server after
 * each edit, independently of saving.
 */
#include "client/ui/notifications/AlarmSettingDetailPopup.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/controls/SpinnerInput.h"
#include "client/ui/notifications/AlarmSettingPopup.h"
#include "framework/popup/PopupElements.h"
#include "shared/services/INotificationService.h"

COMPONENT(Zav::AlarmSettingDetailPopup)

namespace Zav {
namespace {

// One bit for each day, with Sunday as the lowest.
constexpr int AllDays = 0b111'1111;
constexpr int YearsAhead = 10;

} // namespace

Task<> AlarmSettingDetailPopup::ShowAsync(PushNotificationSchedule notificationData) {
    _notificationData = std::move(notificationData);
    SetTitle(DefinedGameTextType::AlarmSetting);
    // The controls get their values before handlers are attached, so the handlers react to later
    // changes only. `ConnectSpinners` also reads the minimum of the year that is set here.
    Fill();
    ConnectSpinners();
    ConnectToggles();
    _alarmNameInputField->OnEndEdit().Subscribe([this](const std::string& text) { CheckTitleAsync(text).Forget(); });

    co_await AddCancelButtonAsync();
    auto save = co_await AddBottomButtonAsync(true);
    save->SetText(ToText(DefinedGameTextType::Settings));
    AddSE(save->Button().OnClick()).Subscribe([this] { SaveAsync().Forget(); });
    // This is the inherited overload without arguments, not a recursive call.
    co_await ShowAsync();
}

void AlarmSettingDetailPopup::Fill() {
    using enum PushNotificationType;
    const PushNotificationSchedule& alarm = _notificationData;
    const DateTime now = DateTimeHelper::Now();
    // A default time marks an alarm that was never set; it is offered one hour from now.
    const DateTime time = alarm.ScheduledDateTime == DateTime() ? now.AddHours(1) : alarm.ScheduledDateTime;
    _alarmNameInputField->SetText(alarm.Title);
    // An alarm further ahead still fits: in 2025 the limit is 2035, but an alarm for 2040 raises
    // it to 2040.
    _spinners[Year]->SetMax(float(std::max(now.Year() + YearsAhead, time.Year())));
    _spinners[Year]->SetMin(float(now.Year())); // the year of an alarm that rang before is over
    // The order must match `SpinnerType`, because the index selects the spinner.
    const std::array parts{time.Hour(), time.Minute(), time.Year(), time.Month(), time.Day()};
    for (size_t i = 0; i < parts.size(); ++i)
        _spinners[i]->SetValue(float(parts[i]));

    const bool isOnDate = alarm.PushType == ExactDateAlarm || alarm.PushType == AtMonthAndDayAlarm ||
                          alarm.PushType == PushNotificationType();
    (isOnDate ? _dateToggle : _weekToggle)->SetOn(true);
    (alarm.IsRepeat ? _repeatONToggle : _repeatOFFToggle)->SetOn(true);
    // Without any chosen day all seven are switched on, since `ConnectToggles` keeps at least one
    // on.
    const int days = alarm.ScheduledDaysOfWeek & AllDays ? alarm.ScheduledDaysOfWeek : AllDays;
    for (size_t i = 0; i < _weekToggles.size(); ++i) {
        _weekToggles[i]->SetOnSilently(days & 1 << i);
        _weekTexts[i]->SetText(AlarmSettingConsts::GetWeekDefinedType(AlarmNotificationDayOfWeek(1 << i)));
    }
}

void AlarmSettingDetailPopup::ConnectSpinners() {
    for (size_t i = 0; i < _spinners.size(); ++i) {
        AddSE(*_spinners[i]);
        BindSpinnerInput(_spinners[i], _inputField[i], int(_spinners[i]->Min()));
    }
    // The year matters as well as the month: February has 29 days in 2024 but 28 in 2025.
    Merge(_spinners[Year]->OnValueChanged(), _spinners[Month]->OnValueChanged()).Subscribe([this] {
        _spinners[Day]->SetMax(float(DateTime::DaysInMonth(Value(Year), Value(Month))));
    });
}

void AlarmSettingDetailPopup::ConnectToggles() {
    for (const auto& toggle : _weekToggles)
        AddSE(toggle->OnChanged(), OutgameSE::Select).Subscribe([this, toggle] {
            // The last chosen day can't be switched off, so an alarm on weekdays has at least one
            // day.
            if (ChosenDays() == 0)
                toggle->SetOnSilently(true);
        });
    AddSE(_repeatONToggle->OnChanged(), OutgameSE::Select);
    // Weekdays come again, while a date is usually meant once. The player can still choose otherwise.
    _weekToggle->OnChanged().Subscribe(
        [this](bool isOnWeekdays) { (isOnWeekdays ? _repeatONToggle : _repeatOFFToggle)->SetOnSilently(true); });
    // `StartWith` runs the handler once with the current state, so the right panel is visible
    // before the player touches the toggle.
    AddSE(_dateToggle->OnChanged(), OutgameSE::Select).StartWith(_dateToggle->IsOn()).Subscribe([this](bool isOnDate) {
        _datePanel->SetActive(isOnDate);
        _weekPanel->SetActive(!isOnDate);
    });
}

// Builds the mask from the toggles: Sunday and Tuesday give 1 | 4 = 5.
int AlarmSettingDetailPopup::ChosenDays() const {
    int days = 0;
    for (size_t i = 0; i < _weekToggles.size(); ++i)
        days |= int(_weekToggles[i]->IsOn()) << i;
    return days;
}

PushNotificationType AlarmSettingDetailPopup::ChosenType() const {
    using enum PushNotificationType;
    // All seven days become a daily alarm. For a date, the repeat toggle decides between every
    // year and once; for weekdays it doesn't affect the type.
    if (_weekToggle->IsOn())
        return ChosenDays() == AllDays ? AtHourAlarm : AtWeekdayAlarm;
    return _repeatONToggle->IsOn() ? AtMonthAndDayAlarm : ExactDateAlarm;
}

Task<> AlarmSettingDetailPopup::CheckTitleAsync(std::string text) {
    bool wasCut = false;
    {
        // Shows the saved title, or after a failure the previous one.
        const Disposing showTitle = Disposable([this] {
            // The popup may have been closed during the request. This runs at the end of the
            // block, so the field already shows the accepted title when the message about its
            // length opens.
            if (IsAlive())
                _alarmNameInputField->SetText(_notificationData.Title);
        });
        const auto accepted = co_await ApiClient::Create<INotificationService>().CheckAlarmTitleLengthAsync(text);
        _notificationData.Title = accepted.Text;
        wasCut = accepted.IsExceededLength;
    }
    if (wasCut)
        co_await Popup().ShowOkPopupAsync(DefinedGameTextType::ExcessStringRegistrationText);
}

Task<> AlarmSettingDetailPopup::SaveAsync() {
    // Ignores further clicks while a save is running. The flag is also reset when the request
    // throws, so the player can try again.
    if (std::exchange(_isSaving, true))
        co_return;
    const Disposing finish = Disposable([this] { _isSaving = false; });
    // Starting from the kept alarm preserves its slot and whether it is on.
    PushNotificationScheduleRequest request{_notificationData};
    request.Title = _alarmNameInputField->Text();
    request.ScheduledDateTime = DateTime(Value(Year), Value(Month), Value(Day), Value(Hour), Value(Minute));
    request.PushType = ChosenType();
    request.ScheduledDaysOfWeek = ChosenDays();
    request.IsRepeat = _repeatONToggle->IsOn();
    // Only these fields count as a new time. An alarm that is off and whose moment passed earlier
    // today can thus still be renamed, while moving it to another past moment is refused.
    const auto timeOf = [](const PushNotificationSchedule& alarm) {
        return std::tuple(alarm.ScheduledDateTime, alarm.PushType, alarm.IsRepeat);
    };
    if (co_await TryStoreAlarmAsync(request, timeOf(request) != timeOf(_notificationData)))
        co_await HideAsync();
}

} // namespace Zav
