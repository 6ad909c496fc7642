# The last battle of a run, won, and what remains of the run.
account veteran
clock event growth
open GrowthLastBattle
wait EventGrowthMusicSelect
tap DecideButton
wait EventGrowthLiveDeckSelect
pause 1
look members
tap PreLive/Start
wait GrowthStartCutin within 60
pause 1.5
look opponent now unfinished # the screen below is still there
wait GrowthLive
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
pause 4
look won now
tap SkipButton
wait LiveResultGrowthScore
tap Popup/"Close"
dismiss Popup/"Close" or Popup/"OK" or Popup/"Keep this one" until TipsPopUp
look advice
drag TipsPopUp left 700
drag TipsPopUp left 700
dismiss Popup/"Close" until LiveResultCommon/"Event"
look score
tap LiveResultCommon/"Event"
wait EventTop
