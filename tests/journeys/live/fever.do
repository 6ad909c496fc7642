# A fever, which the players of a room earn together.
account veteran
open LiveDeckSelect
tap PreLive/Start
tap PreLiveOptionView/OkButton
wait SingleLive
open LiveFever
play notes
wait FeverGauge within 90
pause 6
look gauge now
wait FeverLight
pause 1
look full now
pause 12
look fever now
