# Home asks a new player on the second day.
open Home
wait Home
clock +1d
open Home
wait Survey within 60
expect "ferry"
