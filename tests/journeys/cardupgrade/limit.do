# One step of a limit break, its show, and the way on to the training.
account veteran
open LimitBreak
look choice
tap InBulkToggle
tap "Recommend"
look preview
tap "Limit Break"
tap "OK"
pause 1
look crystals now
pause 1
look picture now
pause 1.8
look star now
dismiss "Skip"
look result
wait LimitBreak
tap "Training"
wait CardUpgrade
look training
