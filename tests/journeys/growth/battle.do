# A battle from the choice of the song to its results.
account veteran
clock event growth
open GrowthBattle
wait EventGrowthMusicSelect
pause 1
look songs
tap DecideButton
wait EventGrowthLiveDeckSelect
pause 1
look members
tap "Club items"
look club-items
tap Popup/"Close"
tap "Change the order"
tap Members/A
tap Members/D
pause 0.5
look order
tap "Done"
tap Members/D
pause 0.5
look card
tap Popup/"Close"
tap PreLive/Start
wait GrowthLive
pause 6
look opponent now
finish live
wait LiveResultScoreGauge
pause 3
tap "Next"
wait LiveResultScore
pause 6
dismiss Popup/"OK" or Popup/"Close" or "Tap the screen" or StampCardPopup/"Next" or StampCardPopup/"Close" or "No" until LiveResultCommon/"Next"
tap "Next"
wait LiveResultExp
pause 4
tap LiveResultCommon/"Next"
pause 4
dismiss Popup/"Close" until LiveResultCommon/"Next"
tap LiveResultCommon/"Next"
pause 1.2
look judge now
pause 2.5
look won now
tap SkipButton
wait LiveResultGrowthScore
pause 2
look reward
dismiss Popup/"Close" or Popup/"OK" until LiveResultCommon/"Home"
look score
tap DetailButton
look details
tap Popup/"Close"
tap LiveResultCommon/"Home"
wait Home
