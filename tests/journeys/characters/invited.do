# Home asks a new player on the third day. The second one brings a song.
open Home
tap Popup/"OK" # the first beginner mission
wait Home
clock +1d
open Home
expect "You received a song"
tap Popup/"OK"
clock +1d
open Home
dismiss Popup/"OK" until Survey
expect "ferry"
