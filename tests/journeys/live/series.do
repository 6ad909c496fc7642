# A series of automatic lives, ended in the break after the first.
account veteran
open LiveDeckSelect
tap AutoLoopButton
look explained
tap Popup/"Close"
look setup
tap LoopCountSpinner/Most
tap AutoRecoveryToggle
look recovery
tap Popup/"Close"
tap AutoLoopInfoButton
tap Popup/"Close"
tap LoopLimitToggle
look limit
tap ReleaseLimitButton
look price
tap Popup/"Cancel"
tap AutoLoopSettingToggle
tap LoopCountSpinner/InputField
key SelectAll
type 2
key Enter
tap AutoLoopView/OkButton
tap PreLive/Start
tap PreLiveOptionView/OkButton
finish live
wait LiveAutoLoopInterval
pause 1
look interval now
tap "End Loop"
wait LiveResultScoreGauge
