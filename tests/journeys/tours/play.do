# A tour from its first block, its mission, the song, and the reward that opens the next one.
open QuestMap
wait QuestMap
dismiss "Close" until "Start"
expect received today 0/6
look map
tap Carousel/BaseObject (1)
look road
tap MissionPanel/InfoButton
look song
tap MusicInfoButton
look details
tap Popup/"Close"
tap "Unit Info"
look unit
tap "Club Info"
look club
tap "Option info"
look options
tap "Close"
tap "Start"
wait PreLiveOptionView
tap PreLiveOptionView/OkButton
wait QuestLive
pause 4
look live now
finish live
wait LiveResultScoreGauge
tap "Next"
wait LiveResultScore
dismiss BottomButtonContainer/"No" until "Next"
look score
tap "Next"
wait QuestMap
expect Clear Reward
look reward
tap Popup/"Close"
expect Gasworks
expect received today 1/6
look next
