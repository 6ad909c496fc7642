#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/controls/ZavInputField.h"
#include "engine/ui/controls/Toggle.h"
#include "framework/ui/Spinner.h"
#include "shared/outgame/PushNotifications.h"

namespace Zav {

/// Edits an alarm. It closes when the server has saved the alarm, and stays open after a failure.
class AlarmSettingDetailPopup : public ZavPopupContentBase {
  public:
    enum SpinnerType { Hour, Minute, Year, Month, Day };

    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(PushNotificationSchedule notificationData);

    MORE_FIELDS(ZavPopupContentBase, _weekTexts, _alarmNameInputField, _spinners, _inputField, _dateToggle, _weekToggle,
                _weekToggles, _repeatONToggle, _repeatOFFToggle, _datePanel, _weekPanel)

  private:
    void Fill();
    void ConnectSpinners();
    void ConnectToggles();
    int Value(SpinnerType type) const { return _spinners[type]->IntValue(); }
    int ChosenDays() const;
    PushNotificationType ChosenType() const;
    Task<> CheckTitleAsync(std::string text);
    Task<> SaveAsync();

    Ptr<ZavInputField> _alarmNameInputField;
    // By `SpinnerType`.
    std::vector<Ptr<Zarodor::UI::Spinner>> _spinners;
    std::vector<Ptr<InputField>> _inputField;
    // Starting with Sunday:
    std::vector<Ptr<Label>> _weekTexts;
    std::vector<Ptr<Toggle>> _weekToggles;
    Ptr<Toggle> _dateToggle, _weekToggle, _repeatONToggle, _repeatOFFToggle;
    Ptr<GameObject> _datePanel, _weekPanel;

    PushNotificationSchedule _notificationData;
    bool _isSaving = false;
};

} // namespace Zav
