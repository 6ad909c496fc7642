account veteran
open CharacterInCentre
wait Figure
pause 1
look typing now
tap Figure
look whole-line now
pause 12
absent Message
open CharacterAtLeft
pause 1
tap Figure
look left now
