# The opening of a navigation card.
account veteran
open NavigationClockStage
pause 1
look compass now
pause 1.6
look clock now
pause 1.2
look time now
pause 5
look message now
