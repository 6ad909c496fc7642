account veteran
open LiveDeckSelect
tap "Practice"
wait TrainingLive
pause 6
look practice
