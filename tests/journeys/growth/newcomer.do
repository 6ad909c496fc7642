# A new player forms the first decks from little, and pays for the run with voltage.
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
look no-members
disabled "On to the action cards"
tap A/ParamView
wait EventGrowthMemberSelect
tap ListView/0
tap "Change"
wait EventGrowthMemberDeckEdit
tap B/ParamView
wait EventGrowthMemberSelect
look choice
tap ListView/0
tap "Change"
wait EventGrowthMemberDeckEdit
tap C/ParamView
wait EventGrowthMemberSelect
tap ListView/0
tap "Change"
wait EventGrowthMemberDeckEdit
tap D/ParamView
wait EventGrowthMemberSelect
tap ListView/0
tap "Change"
wait EventGrowthMemberDeckEdit
look members
tap "On to the action cards"
wait EventGrowthActionCardDeckEdit
look no-cards
tap "Recommend"
pause 1
look recommended
tap "To the map"
pause 0.5
look voltage
tap Popup/"OK"
wait EventGrowthMap
pause 1
look first-map
tap ActionCardView/A
tap ActionCardView/A
settle
enabled ActionCardView/A
