# Who has never played a difficulty is offered its lesson.
open SingleMusicSelect
tap "Slow Boats Home"
tap DifficultySelector/Hard
expect "In One, Two, Testing [Hard]"
look offer
tap Popup/"Yes"
expect DetailWindow/"One, Two, Testing"
look lesson
tap DecideButton
drag TipsPopUp left 700
tap Popup/"Close"
tap PreLive/Start
tap PreLiveOptionView/OkButton
tap Popup/"Live Start"
wait SingleLive
expect "Eighth notes"
look live now
