# An alarm is set, rings as a banner, and is deleted.
account veteran
open StockList
tap MenuButton/MenuButton
tap AlarmSettingButton
tap AlarmSettingListView/"Not set"
tap AlarmNameInputField
key SelectAll
type Rehearsal
key Enter
look date
tap Popup/"Settings"
absent AlarmSettingDetailPopup
tap AlarmSettingListView/"Not set"
tap Hour/InputField
key SelectAll
type 99
key Enter
expect Hour/"23"
tap WeekToggle
tap WeekPanel/Sun
tap WeekPanel/Sat
look weekdays
tap Popup/"Settings"
absent AlarmSettingDetailPopup
look list
# All seven days are every day, and an alarm on a date repeats every year.
tap AlarmEditButton#2
tap WeekPanel/Sun
tap WeekPanel/Sat
tap Popup/"Settings"
expect "Every day"
tap AlarmIsRepeatToggle
expect "Every year on"
tap AlarmOnToggle#2
pause 1
clock +1h
expect PushNotification/"Rehearsal"
pause 0.5
look ringing now
pause 9
absent PushNotification
tap AlarmDeleteButton
tap Popup/"OK"
absent "Rehearsal"
