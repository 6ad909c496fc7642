# One account lives through the seven events: in each a song, the count after its end, and the results.
account veteran
include week.steps
clock event poker
include week.steps
clock event medley
include week.steps
clock event raid
include week.steps
clock event slot
include week.steps
clock event growth
include week.steps
clock event rave
include song.steps
clock +4d # outside its term, the rave's top is the map of its clubs
pause 3
open EventRaveMap
look clubs
open Home
look home
