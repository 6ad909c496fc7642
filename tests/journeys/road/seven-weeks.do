# One account lives through the seven events, day by day: in each a song, the last minutes, the count and the results. Between
# them it votes, tours, climbs a tower, plays with others, and comes back for a day's bonus.
account veteran
include song.steps
include week.steps

clock event poker
include song.steps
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
include song.steps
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
include song.steps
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
include song.steps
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
include ../growth/fight.steps
tap LiveResultCommon/"Home"
wait Home
include week.steps

clock event rave
restart
include ../title/enter.steps
expect "Received"
look bonus
include ../home/notices.steps
open LiveModeSelect
tap RecordingButton
wait TipsPopUp
drag TipsPopUp left 700
tap Popup/"Close"
tap DecideButton
wait LiveDeckSelect
dismiss TipsPopUp/"Close" or Popup/"Close" until PreLive/Start
tap PreLive/Start
tap PreLiveOptionView/OkButton
finish live
dismiss BottomButtonContainer/"No" or Popup/"OK" or Popup/"Close" or "Tap the screen" or StampCardPopup/"Next" or StampCardPopup/"Close" or "Next" until GoRaveButton within 100
pause 3
tap GoRaveButton
wait EventRaveDeckSelect
wait TipsPopUp
drag TipsPopUp left 700
tap Popup/"Close"
tap OpponentButton
tap TargetDecisionButton
tap Popup/"OK"
wait RaveAllResultScore
dismiss Popup/"OK" or Popup/"Close" until BackButton
tap BackButton
wait EventTop
include days.steps
clock +11h
clock +55m
pause 3
open EventTop
look last-minutes
clock +12h
pause 3
open EventRaveMap # outside its term, the rave's top is the map of its clubs
look counting
clock +1d
pause 3
open EventRaveMap
look results
