# The end of a song, which is lost.
account veteran
open SugorokuShortLive
dismiss Popup/"Close" or Popup/"Next" until SugorokuMusicSelect
pause 1
disabled BackButton/Button
look song
tap DecideButton
wait SugorokuDeckSelect
dismiss Popup/"Close" or Popup/"Next" until PreLive/Start
pause 1
absent HandicapButton
look deck
tap PreLive/Start
tap PreLiveOptionView/OkButton
wait SugorokuLive
pause 5
look stage now
finish live miss
wait LiveResultScoreGauge
pause 3
tap "Next"
wait LiveResultScore
pause 4
dismiss "No" or Popup/"Close" or Popup/"OK" until LiveResultCommon/"Map"
look score
tap LiveResultCommon/"Map"
wait SugorokuMapView
enabled Hand/Card1
look grown
# Another one, which the player leaves.
open SugorokuShortLive
wait SugorokuMusicSelect
pause 1
tap DecideButton
wait SugorokuDeckSelect
pause 1
tap PreLive/Start
tap PreLiveOptionView/OkButton
wait SugorokuLive
pause 5
tap PauseButton
look pause
tap "Retire"
look question
tap Popup/"OK"
wait SugorokuMapView
enabled Hand/Card1
