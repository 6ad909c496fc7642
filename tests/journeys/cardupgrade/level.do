# A card is trained a little, and then as far as its limit allows.
account veteran
open CardUpgrade
look choice
tap Item/Plus times 3
tap "Train"
look question
tap "OK"
tap "Skip"
dismiss Popup/"Close"
tap ResultOkButton
wait CardUpgrade
tap "Recommend"
look preview
tap "Train"
tap "OK"
pause 0.4
look start now unfinished
pause 1.4
look gauge now
pause 0.5
look level_up now
pause 1
look parameters now
pause 2
look result
dismiss Popup/"Close"
tap ResultOkButton
look maximum
tap "Limit Break"
wait LimitBreak
back
