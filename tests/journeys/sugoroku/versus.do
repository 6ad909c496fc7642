# A song against an opponent, with a handicap, and what it brings on the board.
account veteran
open SugorokuVersus
dismiss Popup/"Close" or Popup/"Next" until EnemySelect
look opponents
tap InfoButton
look how-it-works
tap Popup/"Close"
tap Cells/A
wait SugorokuMusicSelect
pause 1
look song
tap DecideButton
wait SugorokuDeckSelect
dismiss Popup/"Close" or Popup/"Next" until PreLive/Start
pause 1
look deck
tap DeckPowerView/DetailButton
look power
tap DeckPowerView/DetailButton
tap HandicapButton
look handicaps
tap Club/Toggle
look chosen
tap Popup/"OK"
tap PreLive/Start
tap PreLiveOptionView/OkButton
wait SugorokuLive
pause 6
look stage now
play notes
pause 8
look race now
wait EnemyAtOnce within 60
pause 0.6
look against now
finish live
wait LiveResultScoreGauge
pause 3
tap "Next"
wait LiveResultScore
pause 4
dismiss "No" or Popup/"Close" or Popup/"OK" until LiveResultCommon/"Map"
look score
tap LiveResultCommon/"Map"
wait SugorokuMapView
wait SugorokuVSLiveResultPopup
pause 1
look won
tap Popup/"Next"
wait SugorokuExchangeSkillPopUp
look skill
tap Popup/"Next"
tap Popup/"OK"
dismiss Popup/"Close" until Hand
enabled Hand/Card1
look grown
back
wait SugorokuMapSelect
open SugorokuLostVersus
look lost
tap Popup/"Next"
open SugorokuStrongWin
look strong-win
