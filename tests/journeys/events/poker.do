# The cards on the event top; a song deals the seventh, and the results settle the hand.
account veteran
clock event poker
open EventTop
wait TipsPopUp
drag TipsPopUp left 700
drag TipsPopUp left 700
drag TipsPopUp left 700
tap Popup/"Close"
pause 1
look top
tap "Check cards"
pause 1
look cards
tap "List of hands"
pause 1
look hands
tap Popup/"Close"
tap Popup/"Close"
tap "Card reset"
look reset
tap Popup/"Cancel"
tap EventPoker/LiveButton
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
dismiss Popup/"Close" or "Next" until EventPokerHoldOrChangePopup
look full-hand
tap "Confirmed Link Bonus"
look bonuses
tap Card1/"Keep"
pause 0.5
tap Card3/CardButton
look change
tap Popup/"Confirmation"
tap Popup/"Change"
pause 0.9
look exchange now
pause 1.5
look bonus now
tap TapButton
wait Cutin
pause 1.2
look hand now
tap TapButton
pause 1.4
look coins now
pause 2
pause 2
look result
