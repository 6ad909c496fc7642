# Every tab of the live options. Apply survives a restart, and Cancel undoes.
account veteran
open OptionPopup
tap NoteSpeed/More
look live
scroll ScrollRect down to AutoAdjustButton
tap AutoAdjustButton
pause 1
tap TapArea
tap LatencyAdjustPopup/Plus times 3
look latency now
tap "OK"
expect Latency/"+0.3"
scroll ScrollRect down to LineSizeToggles
look display
tap Tab/"Skin"
look skin
tap NoteType/IncrementButton
tap TapEffectType/IncrementButton
look second-skin now
tap Tab/"Sound"
look sound
tap Tab/"Assist"
tap AssistTab/Tap
look assist
tap SimpleMode
tap ManualMode
tap "Full auto"
tap "Full auto"
tap AssistTab/Scratch
tap Tab/"Judgment"
look judgment
tap Tab/"Bluetooth"
look bluetooth
tap "Apply"
absent OptionPopup
restart
open OptionPopup
expect NoteSpeed/"3.0"
tap Preset/IncrementButton
tap "Use"
tap "OK"
expect NoteSpeed/"9.0"
tap "Cancel"
absent OptionPopup
open OptionPopup
expect NoteSpeed/"3.0"
