account veteran
open LiveDeckSelect
tap "Practice"
tap "OK"
wait TrainingLive
pause 6
look practice
