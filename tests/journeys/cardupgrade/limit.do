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
pause 2
look result
tap "Training"
wait CardUpgrade
look training
