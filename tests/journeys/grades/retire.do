# A player who gives up starts again with the first song.
account veteran
open GradeSelect
tap "Challenge"
wait GradeDeckSelect
tap StartButton
tap "OK"
tap PreLiveOptionView/OkButton
wait GradeLive
pause 4
tap PauseButton
tap "Retire"
look question
tap Popup/"OK"
wait GradeSelect
settle
tap "Challenge"
wait GradeDeckSelect
tap StartButton
tap "OK"
tap PreLiveOptionView/OkButton
wait GradeLive
pause 3
