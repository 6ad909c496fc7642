# Before the first chart of the hardest difficulty comes its lesson.
open SingleMusicSelect
tap "Saltwater Signal"
tap DifficultySelector/"VANTIC"
tap DecideButton
look question
tap Popup/"Cancel"
tap DecideButton
tap Popup/"To Lessons"
expect DetailWindow/"One, Two, Testing"
look lesson
tap DecideButton
drag TipsPopUp left 700
tap Popup/"Close"
tap PreLive/Start
tap PreLiveOptionView/OkButton
tap Popup/"Set"
tap Popup/"Live Start"
wait SingleLive
expect "pairs into the runs"
play notes
pause 12
look live now
finish live
wait LiveResultScoreGauge
open SingleMusicSelect
tap "Saltwater Signal"
tap DifficultySelector/"VANTIC"
tap DecideButton
expect "difficulty?"
