account veteran
open Home
tap MenuButton/MenuButton
tap "Credits"
look seasons
tap "Season 1"
wait StaffCredit
pause 8
look rolling now
hold Scroller for 15
look end
back
wait Home
