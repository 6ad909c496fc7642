# From the options to the presets, a purchase, and a saved preset.
account veteran
open LiveDeckSelect
dismiss "Close"
tap OptionButton
tap Tab/"Sound"
scroll ScrollRect down to SeSettingButton
tap SeSettingButton
look presets
tap "Edit"
wait LiveSESetting
tap SePackListView/1
tap PackContentView/"Stamp"
look choosing
tap ListView/"Flick"
expect ListView/"Stamp"
hold SePackListView/2
look details
tap "Close"
tap SortTypeButton
look filter
tap "Close"
tap SePackListView/2
look offer
tap PurchaseButton
tap Popup/"Purchase"
tap "OK"
tap "Use this pack"
tap "OK"
tap Columns
look one-column
tap "Save"
absent LiveSESetting
restart
open LiveSEPresetListPopup
expect "Laser"
tap "Reset"
tap "OK"
absent "Laser"
