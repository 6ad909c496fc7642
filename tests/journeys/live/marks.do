# The combo that brings a member in, the fingers as developers can see them (one holds, one flicks the slider), and both scores.
account veteran
open OptionPopup
tap Tab/"Judgment"
scroll ScrollRect down to ShowTechnicalScoreToggles
tap ShowTechnicalScoreToggles/"Show"
tap "Apply"
absent OptionPopup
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
wait BigScoreRank
pause 1.2
look rank now
