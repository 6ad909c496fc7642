# A series of songs that is stopped in a break. The results count the points of all its songs.
account veteran
open LiveDeckSelect
tap AutoLoopButton
tap Popup/"Close"
tap LoopCountSpinner/InputField
key SelectAll
type 3
key Enter
tap AutoLoopView/OkButton
tap PreLive/Start
tap PreLiveOptionView/OkButton
finish live
wait LiveAutoLoopInterval
tap LiveAutoLoopInterval/Next
finish live
wait LiveAutoLoopInterval
pause 1
tap "End Loop"
wait LiveResultScoreGauge
dismiss BottomButtonContainer/"No" or Popup/"OK" or Popup/"Close" or "Tap the screen" or StampCardPopup/"Next" or StampCardPopup/"Close" or "Next" until LiveResultEvent within 100
pause 4
dismiss Popup/"Close" until LiveResultCommon/"Next"
expect "2 loops!"
look result
