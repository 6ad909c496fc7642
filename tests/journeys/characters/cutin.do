account veteran
open ModelsInLives
open LiveDeckSelect
tap PreLive/Start
tap PreLiveOptionView/OkButton
wait FirstFrame within 90
pause 1
look first-speaker now
wait SecondFrame
pause 1
look second-speaker now
