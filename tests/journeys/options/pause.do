# The options before a live and during its pause.
account veteran
open LiveDeckSelect
tap PreLive/Start
tap LiveOptionButton
tap OptionPopup/NoteSpeed/More
tap "Apply"
absent OptionPopup
expect NoteSpeed/"3.0"
tap PreLiveOptionView/OkButton
wait SingleLive
pause 10
tap PauseButton
tap OptionButtonElement
tap InGameOptionPopup/NoteSpeed/More
look paused
tap "Confirm"
absent "Note speed"
tap at 0.5 0.5
expect NoteSpeed/"4.0"
escape
expect "Resume"
escape
absent "Resume"
