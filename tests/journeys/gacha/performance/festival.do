# The wheel of a festival comes first, and a collaboration is announced over the start.
account veteran
open FestivalDraw
wait Roulette
pause 1.5
tap Roulette/SpinButton
pause 9
look prize now
tap at 0.5 0.5
wait Collaboration
pause 1.3
look collaboration now
tap "Skip"
wait GachaResult
