# A lost battle ends with advice, and can be fought again.
account veteran
clock event growth
open GrowthBattle
wait EventGrowthMusicSelect
tap DecideButton
wait EventGrowthLiveDeckSelect
tap PreLive/Start
wait GrowthLive
finish live miss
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
back
wait TipsPopUp within 2
look advice
drag TipsPopUp left 700
drag TipsPopUp left 700
dismiss Popup/"Close" until LiveResultCommon/"Event"
look score
tap LiveResultCommon/"Event"
wait EventTop
