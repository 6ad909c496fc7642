# The player leaves screens by the menu, plays a song, and comes back to them: they know about it.
account veteran
include ../events/enter.steps
tap RewardsButton
wait EventRewards
expect CurrentRank/"2400"
tap MenuButton/MenuButton
tap "Earn diamonds"
tap Popup/"Live"
tap FreeLiveButton
wait SingleMusicSelect
tap "Slow Boats Home"
tap DecideButton
wait LiveDeckSelect
tap MenuButton/MenuButton
tap "Earn diamonds"
tap Popup/"Live"
tap FreeLiveButton
wait SingleMusicSelect
tap DecideButton
wait LiveDeckSelect
tap PreLive/Start
tap PreLiveOptionView/OkButton
include ../multi/results.steps
dismiss Popup/"Close" or BingoCardPanel/"Close" or LiveResultCommon/"Next" until "Song Selection"
tap "Song Selection"
wait SingleMusicSelect
back
wait LiveModeSelect
back
wait LiveDeckSelect
tap PreLive/Start
tap PreLiveOptionView/OkButton
finish live great
wait LiveResultScoreGauge
pause 4
tap "Next"
wait LiveResultScore
pause 6
absent "New best"
dismiss Popup/"OK" or Popup/"Close" or BingoCardPanel/"Close" or "Tap the screen" or BottomButtonContainer/"No" or LiveResultCommon/"Next" until "Song Selection"
tap "Song Selection"
wait SingleMusicSelect
back
wait LiveModeSelect
back
wait EventRewards
absent CurrentRank/"2400"
look rewards
