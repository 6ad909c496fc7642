# From the deck through a song and its pause to the result.
account veteran
open LiveDeckSelect
look deck
tap VoltageButton
look voltage
tap VoltageButton
tap PreLive/Start
look options
tap PreLiveOptionView/OkButton
wait LiveStartCutin
pause 1
look start now
wait SingleLive
play notes
pause 19
look song now
tap PauseButton
look pause
tap "Retire"
look retire
tap "Cancel"
tap "Resume"
finish live
pause 1.5
look clear now
wait LiveResultScoreGauge
look result
