# Home asks a new player on the second day.
open Home
tap Popup/"OK" # the first beginner mission
wait Home
clock +1d
open Home
dismiss Popup/"OK" until Survey # a gift
expect "ferry"
