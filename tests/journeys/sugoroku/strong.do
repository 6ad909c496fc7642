# The opponent at the end of the second map. Whoever loses begins again.
account veteran
open SugorokuStrongVersus
dismiss Popup/"Close" or Popup/"Next" until EnemySelect
look opponent
tap HandicapInfoButton
look demands
tap Popup/"Close"
tap Cells/A
wait SugorokuMusicSelect
pause 1
tap DecideButton
wait SugorokuDeckSelect
dismiss Popup/"Close" or Popup/"Next" until PreLive/Start
pause 1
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
tap LiveResultCommon/"Map"
wait SugorokuMapView
expect You lost this one
look defeat
tap Popup/"OK"
enabled Hand/Card1
look back-at-start
