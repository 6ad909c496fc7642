# A deck of sixteen is formed, and climbs the first floor.
account veteran
open TowerDeckSelect
look deck
tap "Club items"
look clubitems
tap Popup/"Close"
tap "Passives"
look passives
tap Popup/"Close"
tap "Swap"
tap Slots/A/Icon
look swap
tap Slots/P/Icon
settle
tap "Done"
tap Slots/B/Icon
wait TowerDeckCardSelect
look card
tap "Leave empty"
wait TowerDeckSelect
look gap
tap Slots/A/Icon
tap Content/11
hold Content/11
wait CardDetail
back
wait TowerDeckCardSelect
look choice
tap "Change"
wait TowerDeckSelect
look changed
tap "Recommend"
look recommend
tap Popup/"OK"
settle
tap Start
tap PreLiveOptionView/OkButton
wait TowerStartCutin
pause 1
look intro now
finish live
wait LiveResultScoreGauge
look result
tap Next
wait LiveResultScore
dismiss BottomButtonContainer/"No" until "Boots Off Clear Reward"
look rewards
tap Popup/"Close"
settle
look score
tap Next
wait Home
