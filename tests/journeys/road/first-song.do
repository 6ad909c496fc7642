# Past the tutorial, a player gets from the start of the program to a song and back home, by taps alone.
include ../title/skip-intro.steps
expect Tap to start
look title
tap StartButton
tap Popup/"OK"
expect Before you come aboard
tap Popup/Toggle
tap Popup/"Agree"

# The login bonuses.
expect Collection Finished
tap Popup/"Close"
tap NextButton
expect Received
look login-bonus
tap "Next"
tap AnimationSkipButton # the new members of the latest gachas
expect Beginner Missions
tap Popup/"OK"
pause 2
look home now

tap "Play live"
wait EventTopButton
look modes
tap FreeLiveButton
wait SingleMusicSelect
tap "Slow Boats Home"
tap DifficultySelector/Normal
look lesson-offer
tap "No"
look songs
tap DecideButton

# The tips name the keys.
wait TipsPopUp
drag TipsPopUp left 700
look keys
tap Popup/"Close"

wait LiveDeckSelect
look deck-explained
tap Popup/"Close"
look deck
tap PreLive/Start
tap PreLiveOptionView/OkButton
finish live

wait LiveResultScoreGauge
tap "Next"
wait LiveResultScore
pause 6
look first-result
dismiss Popup/"OK" or Popup/"Close" or BingoCardPanel/"Close" or "Tap the screen" or StampCardPopup/"Next" or StampCardPopup/"Close" or BottomButtonContainer/"No" or "Next" until "Song Selection"
look last-result
tap "Song Selection"

wait SingleMusicSelect
expect DetailWindow/"Slow Boats Home"
look same-song
back
wait LiveModeSelect
back
expect Play live
look home-again
