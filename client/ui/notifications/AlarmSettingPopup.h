#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/lists/SelectableList.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Toggle.h"
#include "shared/outgame/Enums.h"
#include "shared/outgame/PushNotifications.h"

namespace Zav {

struct AlarmSettingConsts {
    /// The short name of one day; empty for none. Throws for a combination of days.
    static std::string GetWeekDefinedType(AlarmNotificationDayOfWeek day);
};

/// Stores an alarm, unless it would never ring, because it is on or gets a new time, but its only moment has passed:
/// the player reads so. Returns whether it was stored.
Task<bool> TryStoreAlarmAsync(PushNotificationScheduleRequest alarm, bool hasNewTime = false);

/// An alarm, and whether it is stored on the server.
using AlarmSlot = std::pair<PushNotificationScheduleRequest, bool>;

struct AlarmSettingContext {
    /// Reloads the list.
    std::function<void()> OnChangeAlarmSetting;
};

/// A slot for an alarm. An empty slot is a single button.
class AlarmSettingCell : public SelectableListItemViewBase<AlarmSlot, AlarmSettingContext> {
  public:
    /// The days of an alarm, as rich text.
    static std::string GetDateText(const PushNotificationSchedule& alarm);

    void UpdateData(const AlarmSlot& slot) override;
    Task<> EditAsync();

    void Awake() override;

    MORE_FIELDS(SelectableListItemViewBase, _alarmOnToggle, _alarmIsRepeatToggle, _alarmTitleText, _alarmDateText,
                _alarmTimeText, _alarmDeleteButton, _alarmEditButton, _stored, _empty)

  private:
    Task<> DeleteAsync();
    Task<> SwitchAsync();

    Ptr<Toggle> _alarmOnToggle, _alarmIsRepeatToggle;
    Ptr<Label> _alarmTitleText, _alarmDateText, _alarmTimeText;
    Ptr<Button> _alarmDeleteButton, _alarmEditButton;
    Ptr<GameObject> _stored, _empty; ///< the content for a stored alarm, and for an empty slot
    PushNotificationScheduleRequest _alarmData;
};

class AlarmSettingListView
    : public SelectableVerticalGridListManager<AlarmSettingCell, AlarmSlot, AlarmSettingContext> {};

/// Lists the player's five alarms. The server stores them, and sends a push message at their times.
class AlarmSettingPopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;

    MORE_FIELDS(ZavPopupContentBase, _alarmSettingListView)

  private:
    Task<> SetAlarmDataAsync();

    Ptr<AlarmSettingListView> _alarmSettingListView;
};

} // namespace Zav
