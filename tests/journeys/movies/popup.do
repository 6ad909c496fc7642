account veteran
open MoviePlayerPopup
expect "Close"
pause 2
look loop now
tap "Close"
absent "Opening movie"
