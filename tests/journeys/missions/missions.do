# The missions of a player who has been here for a while: one reward, all of a category, and what is closed.
account veteran
open Home
tap MissionButton
wait MissionTop
expect "Trade once at the shops"
look daily
tap Challenge
look details
tap "Close"
tap "Collect"
expect "Rewards"
look reward
tap "Close"
tap "Collect all"
expect "Coins"
tap "Close"
disabled AllReceiveButton
look collected
tap CategoryListView/1
expect "Play 20 songs"
tap CategoryListView/2
expect "Play 60 songs"
look monthly
tap "Black label"
expect "open at the mileage rank Black"
look closed-rank
tap ActionButton
expect "Miles this month"
tap Popup/"Close"
tap CategoryListView/3
expect "Master the song of the day"
look limited
tap Challenge
look limited-details
tap "Close"
tap CategoryListView/4
expect "Fill a bingo line"
look event
tap "Lantern nights"
expect "Play 15 songs at the lantern party"
tap CategoryListView/5
expect "Check in at a stop"
tap CategoryListView/6
expect "Draw 30 times"
tap DownArrow
settle
tap CategoryListView/7
expect "Reach 800,000 points"
tap CategoryListView/8
expect "Spend 50,000 coins"
tap CategoryListView/9
settle
look friends
tap CategoryListView/10
expect "Pull the lever 300 times"
look achievements
tap UpArrow
settle
tap CategoryListView/0
expect "All Missions Completed"
tap DownArrow
settle
tap CategoryListView/10
tap "Collect all"
expect "Achievement Complete"
look complete
tap "Close"
disabled AllReceiveButton
tap "Details"
look achievement
tap "Close"
tap "Character missions"
wait CharacterSelect
back
wait MissionTop
tap HomeButton
wait Home
clock event poker # at noon: the server's clock has gone on since the journey began
clock +19h
clock +59m
open MissionTop
expect Less than 1 minute left
look last-minute
