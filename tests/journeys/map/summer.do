# Some characters wear summer clothes in the town and its stories while the summer lasts.
account veteran
clock event raid
open Map
pause 4
look quay now
tap Character3/Button
pause 4
look story now
