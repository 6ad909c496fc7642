# What a song earns for the machine.
account veteran
clock event slot
open EventTop
wait TipsPopUp
drag TipsPopUp left 700
drag TipsPopUp left 700
drag TipsPopUp left 700
tap Popup/"Close"
tap EventSlot/LiveButton
wait LiveModeSelect
tap FreeLiveButton
wait SingleMusicSelect
tap "Slow Boats Home"
tap DecideButton
wait LiveDeckSelect
tap PreLive/Start
tap PreLiveOptionView/OkButton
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
dismiss Popup/"Close" or "Next" until LiveResultEventSlot
pause 4
look medals
clock +3d
open EventTop
expect We are counting
look counting
clock +1d
open EventTop
look results
