# The program ends in every phase of the tutorial. The next start goes on at the right step, with all that was given. The player
# chooses the other band here.
account new
include ../title/skip-intro.steps
tap StartButton
tap Popup/"OK"
tap Popup/Toggle
tap Popup/"Agree"
expect What should we call you?

restart
include ../title/enter.steps
expect What should we call you?
tap Popup/"Confirm"
wait InGameQualityPopup

restart
include ../title/enter.steps
wait MessageWindow within 120
tap Menu/OpenButton
tap SkipButton
wait Survey within 120
tap "It is finally quiet."
expect "sound to keep"

restart
include ../title/enter.steps
wait MessageWindow within 120
tap Menu/OpenButton
tap SkipButton
wait Survey within 120
tap "It is finally quiet."
tap "One far-off horn, in fog"
tap "It sounds better now."
tap "Over the engine, listening"
tap "A hum that follows you home"
expect Tidewire
tap "Go with them"
tap Popup/"OK"
wait MessageWindow within 120

# After the survey: the members are there, and a draw that was not accepted can be repeated.
restart
include ../title/enter.steps
wait MessageWindow within 120
tap Menu/OpenButton
tap SkipButton
wait GachaTop within 120
tap DrawButton
tap Popup/"Draw"
dismiss "Skip" or TapToNext until NormalFooter/OkButton within 200

restart
include ../title/enter.steps
wait MessageWindow within 120
tap Menu/OpenButton
tap SkipButton
wait GachaTop within 120
tap DrawButton
tap Popup/"Draw"
dismiss "Skip" or TapToNext until NormalFooter/OkButton within 200
tap NormalFooter/OkButton
tap "Confirmation"
wait GachaResultSelectedCardsPopup

# After the draw: the lesson is offered until it was taken.
restart
include ../title/enter.steps
wait MessageWindow within 120
tap Menu/OpenButton
tap SkipButton
expect take a lesson
tap Popup/"Take It"
wait SingleLive within 60
pause 5

restart
include ../title/enter.steps
wait MessageWindow within 120
tap Menu/OpenButton
tap SkipButton
expect take a lesson
tap Popup/"Take It"
finish live
wait LiveResultScoreGauge

restart
include ../title/enter.steps
wait MessageWindow within 120
tap Menu/OpenButton
tap SkipButton
wait SingleMusicSelect within 100
absent Popup/"Take It"
tap DecideButton
wait LiveDeckSelect
tap PreLive/Start
tap PreLiveOptionView/OkButton
finish live miss # which nobody fails
dismiss Popup/"OK" or Popup/"Close" or BingoCardPanel/"Close" or "Tap the screen" or "Next" until MessageWindow within 100
expect "from a room with people in it"

# After the first live, home is next, and the tutorial is over for good.
restart
include ../home/enter.steps
expect "Mission 3 / 6"

restart
include ../home/enter.steps
expect "Mission 3 / 6"
