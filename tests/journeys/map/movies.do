# When a movie ends, the next one plays with its own buttons.
account veteran
open Map
tap AreaMapButton
tap Symbol2/Button
pause 3
tap MapMovieObject/Button
expect "To the lighthouse"
pause 30
absent "To the lighthouse"
look next now
tap "Close"
