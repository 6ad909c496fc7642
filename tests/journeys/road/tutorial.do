# A new player's first hour, by taps alone: name, story, survey, draw, story, lesson, first live, home.
account new
include ../title/skip-intro.steps
tap StartButton
tap Popup/"OK"
expect Before you come aboard
tap Popup/Toggle
tap Popup/"Agree"
expect What should we call you?
look name
tap Popup/InputField
key SelectAll
type Marit
key Enter
tap Popup/"Confirm"
wait InGameQualityPopup
tap Popup/"OK"

wait MessageWindow within 120
look first-story now
tap Menu/OpenButton
tap SkipButton

wait Survey within 120
expect "two in the morning"
look survey
tap "Nobody wanted to go home."
expect "sound to keep"
tap "A whole room coming in on the chorus"
expect "breaks"
tap "A patch. A bright one."
expect "ferry"
tap "Wherever the talking is"
expect "song has ended"
tap "A sore throat and a new friend"
pause 3
look unit
tap "Go with them"
tap Popup/"OK"

# The story of the band, then the first draw.
wait MessageWindow within 120
tap Menu/OpenButton
tap SkipButton
wait GachaTop within 120
look gacha
tap DrawButton
tap Popup/"Draw"
dismiss "Skip" or TapToNext until NormalFooter/OkButton within 200
look drawn
tap NormalFooter/OkButton
tap "Confirmation"
dismiss Popup/"Next" or Popup/"Close" until MessageWindow within 100
tap Menu/OpenButton
tap SkipButton
wait SingleMusicSelect within 100
expect take a lesson
look lesson
tap Popup/"Skip"
look songs
tap DecideButton
