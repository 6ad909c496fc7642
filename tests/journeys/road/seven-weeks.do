# One account lives through the seven events: in each a song, the last minutes, the count and the results. Between them it
# votes, tours, climbs a tower, plays with others, and comes back for a day's bonus.
account veteran
include week.steps

clock event poker
include week.steps
open Home
dismiss Popup/"Close" or Popup/"OK" or FullScreenPopup/CloseButton until Home/UnitButton
tap VadozaderRankingCarousel/Cells
tap "Oona"
tap "Vote"
tap SelectionGridList/ThemeBanner
tap "Next"
tap UseItemSelectView/Plus
tap "Voting"
tap "OK"
look voted
tap "OK"

clock event medley
include week.steps
open QuestMap
dismiss "Close" until "Start"
tap "Start"
tap PreLiveOptionView/OkButton
wait QuestLive
finish live
wait LiveResultScoreGauge
tap "Next"
wait LiveResultScore
dismiss BottomButtonContainer/"No" until "Next"
tap "Next"
wait QuestMap
look tour

clock event raid
include week.steps
open TowerSelect
tap ListView/0
tap "Boots Off"
tap DetailWindow/DecideButton
wait TowerDeckSelect
tap Start
tap PreLiveOptionView/OkButton
wait AllStarLive
finish live
wait LiveResultScoreGauge
tap Next
wait LiveResultScore
dismiss BottomButtonContainer/"No" until "Boots Off Clear Reward"
tap Popup/"Close"
tap Next
wait TowerStageSelect
look tower

clock event slot
include week.steps
open MultiRoomSelect
dismiss "Close" until JoinButton
tap SingleRoomCellsView/A
tap "Random song"
tap JoinButton
wait MultiDifficultySelect within 150
tap PreLive/Start
tap PreLiveOptionView/OkButton
wait MultiLive within 60
include ../multi/results.steps
look room

clock event growth
include week.steps

clock event rave
restart
include ../title/enter.steps
expect "Received"
look bonus
include ../home/notices.steps
include song.steps
clock +59h
clock +55m
pause 3
open EventTop
look last-minutes
clock +36h # outside its term, the rave's top is the map of its clubs
pause 3
open EventRaveMap
look clubs
