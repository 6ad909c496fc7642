# The light quality: the club is a still picture during the song, and the band comes back for its end.
account veteran
open InGameQualityPopup
tap "Light"
tap "OK"
open LiveDeckSelect
tap PreLive/Start
tap PreLiveOptionView/OkButton
wait SingleLive
play notes
pause 20
look song now
finish live
pause 1.5
look clear now
wait LiveResultScoreGauge
look result
