# A new player who skips everything plays within a minute.
account new
include ../title/skip-intro.steps
tap StartButton
tap Popup/"OK"
tap Popup/Toggle
tap Popup/"Agree"
tap Popup/InputField
type Marit
key Enter
tap Popup/"Confirm"
wait InGameQualityPopup
tap Popup/"OK"
tap Menu/OpenButton within 60
tap SkipButton
tap "Nobody wanted to go home." within 60
tap "A whole room coming in on the chorus"
tap "A patch. A bright one."
tap "Wherever the talking is"
tap "A sore throat and a new friend"
tap "Go with them"
tap Popup/"OK"
tap Menu/OpenButton within 60
tap SkipButton
tap DrawButton within 60
tap Popup/"Draw"
dismiss "Skip" or TapToNext until NormalFooter/OkButton within 60
tap NormalFooter/OkButton
tap "Confirmation"
dismiss Popup/"Next" or Popup/"Close" until MessageWindow within 60
tap Menu/OpenButton
tap SkipButton
tap Popup/"Take It" within 60
wait SingleLive within 60
play notes
wait Judgements/Item within 60
by 60
