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
tap LiveButton
wait LiveModeSelect
look modes
