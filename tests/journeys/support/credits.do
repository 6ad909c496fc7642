account veteran
open Home
open StaffCreditSelectSeasonPopup
look seasons
tap "Season 1"
wait StaffCredit
pause 8
look rolling now
hold Scroller for 15
look end
back
wait Home
