# Draws from a festival: the wheel that the gauge has reached turns first, and its prize is there.
account veteran
open GachaTop
tap Popup/"Close"
drag Carousel up 176
pause 1
drag Carousel up 176
pause 1
drag Carousel up 176
pause 1
expect With Roulette
tap "See the wheels"
look coming
tap FesGachaPanel/CloseButton
tap DrawButton#1
look question
tap Popup/"Draw"
wait Roulette
pause 1.5
tap Roulette/SpinButton
expect GET!
look prize
tap at 0.5 0.9
dismiss "Skip" or TapToNext or Popup/"Close" until NormalFooter/OkButton within 200
settle
absent MissionCompleted
look result
tap NormalFooter/OkButton
wait GachaTop
pause 1
look after
back
expect Character Mission # it has waited until the gachas were left
