# From a card's screen and back.
account veteran
open NavigationCardDetail
tap PlayGachaAnimationButton
wait Cards/Flavors/Lanterns
pause 1.3
look logo now
tap "Skip"
wait Reveals/Navigation
pause 3.5
look card
tap TapToNext
wait CardDetail
