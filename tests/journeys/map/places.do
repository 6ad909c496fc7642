# The area map leads to the other places; the market's screen plays its movies.
account veteran
open Map
tap AreaMapButton
wait Symbol2/Button
look area
tap Symbol2/Button
expect "Night Market"
pause 6
look market now
tap MapMovieObject/Button
expect "To the lighthouse"
pause 2
look movie now
tap "To the lighthouse"
expect "Lighthouse Point"
pause 4
look beach
tap HideUIButton
absent AreaMapButton
tap at 0.5 0.1
tap AreaMapButton
back
absent Symbol1
