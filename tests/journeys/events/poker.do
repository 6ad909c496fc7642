# The cards on the event top; a song deals the seventh, and the results settle the hand.
account veteran
clock event poker
include enter.steps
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
include ../multi/results.steps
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
same account
open EventTop
tap "Card reset"
tap Popup/PrimaryButtonElement
pause 4
look new-hand
