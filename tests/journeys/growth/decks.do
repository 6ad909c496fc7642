# From the event top through the decks to a new run, by hand and by recommendation.
account veteran
clock event growth
open EventTop
wait TipsPopUp
drag TipsPopUp left 700
drag TipsPopUp left 700
drag TipsPopUp left 700
tap Popup/"Close"
pause 1
look first-visit
tap Go
wait EventGrowthMemberDeckEdit
look members
tap Members/A/CardIcon
wait EventGrowthMemberSelect
look slot
tap ListView/LockButton
pause 0.5
look locked
tap "Unlock"
pause 0.5
look price
tap Popup/"Unlock"
pause 1
enabled "Change"
tap "Change"
wait EventGrowthMemberDeckEdit
tap "On to the action cards"
wait EventGrowthActionCardDeckEdit
pause 1
look actions
tap Cards/Card#2
wait EventGrowthActionCardSelect
tap Content/4
pause 0.5
hold Content/4
wait CardDetail
back
wait EventGrowthActionCardSelect
look action
tap "Change"
wait EventGrowthActionCardDeckEdit
tap "Recommend"
pause 1
look recommended
tap "To the map"
pause 0.5
look ticket
tap Popup/"OK"
wait EventGrowthMap
