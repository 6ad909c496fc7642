# The combo that brings a member in, and the fingers as developers can see them: one holds, one flicks the slider.
account veteran
open LiveDeckSelect
tap PreLive/Start
tap PreLiveOptionView/OkButton
wait SingleLive
play notes
pause 18.2
look combo now
open Touches
pause 4.7
look hold now
pause 0.85
look flick now
finish live
wait LiveResultScoreGauge
