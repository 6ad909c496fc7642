# A few steps of a run: a card, its way, the details, another hand, the whole map, and back to the event top.
account veteran
clock event growth
open GrowthRun
wait EventGrowthMap
pause 1
look start
tap SkipAdvToggle
wait SkipAdvToggle/Skipped
tap SkipAdvToggle
wait SkipAdvToggle/Played
tap MemberView/Panel
pause 0.5
look members
tap "Close"
tap ActionCardView/C
pause 0.5
look picked
tap "Hand Exchange"
pause 0.5
look exchange
tap Popup/"Hand Exchange"
settle
enabled ActionCardView/A
tap ViewMapButton
pause 0.5
look whole
tap GoCurrentButton
tap Popup/"Close"
tap ActionCardView/A
tap ActionCardView/A
wait MessageView
pause 0.35
look gain now
settle
enabled ActionCardView/A
back
wait EventTop
drag TipsPopUp left 700
drag TipsPopUp left 700
drag TipsPopUp left 700
tap Popup/"Close"
tap Go
tap Popup/"Cancel"
tap SideEpisode/Button
look side-stories
tap SideEpisode/"View Not on the Chart"
expect "and it hums"
