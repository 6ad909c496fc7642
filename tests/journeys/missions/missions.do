# The missions of a player who has been here for a while: collecting one, the rest of a category, and a closed step.
account veteran
open Home
tap MissionButton
wait MissionTop
expect "Play 3 songs"
look daily
tap Challenge
look details
tap "Close"
tap "Collect"
expect "Rewards"
look reward
tap "Close"
tap "Collect all"
expect "Rewards"
tap "Close"
disabled AllReceiveButton
look collected
tap CategoryListView/2
expect "Play 60 songs"
look monthly
tap "Black label"
expect "Black"
look closed-rank
tap CategoryListView/3
look limited
tap DownArrow
settle
tap CategoryListView/Cell#6
look achievements
