# A parameter of a character rises.
account veteran
open ParameterUpgrade
look choice
tap "Technical"
tap "Recommend"
look preview
tap "Level up"
tap "OK"
pause 0.6
look show now unfinished
pause 2
look after
