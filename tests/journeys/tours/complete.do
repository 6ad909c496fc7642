# The last two blocks of a tour. The second brings a song, and the list moves on.
account veteran
open QuestMap
wait QuestMap
dismiss "Close" until "Start"
expect The Long Way Round
tap MissionPanel/InfoButton
tap "Option info"
look options
tap "Close"
tap "Start"
tap PreLiveOptionView/OkButton
wait QuestLive
finish live miss
wait QuestMap
expect The Breakwater
look failed
include block.steps
wait QuestMap
tap Popup/"Close"
expect Choir Practice
look last
include block.steps
expect Tap
tap at 0.5 0.5
expect Slipway Hymn
expect Tap
pause 4
look unlocked now
tap at 0.5 0.5
wait QuestMap
look brought
dismiss Popup/"Close" until Popup/"OK"
expect You cleared the final stage!
look complete
tap "OK"
look moved
