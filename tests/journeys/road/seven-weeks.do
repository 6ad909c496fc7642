# One account lives through the seven events, day by day: in each a song, the last minutes, the count and the results. It begins
# with all that a player can choose for the account. Later it votes, completes a tour, climbs a tower, plays with others, changes its
# deck, a list of favourite songs, its titles and a costume, and comes back for a day's bonus.
account veteran
include song.steps
include choices.steps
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
include ../tours/block.steps
wait QuestMap
tap Popup/"Close"
include ../tours/block.steps
expect Tap
tap at 0.5 0.5
expect Slipway Hymn
expect Tap
pause 4
tap at 0.5 0.5
dismiss Popup/"Close" until "You cleared the final stage!"
look tour
tap Popup/"OK"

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
open DeckEdit
tap "Move DJ"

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
open SingleMusicSelect
tap FavoriteButton
tap Deck1/Toggle
tap Popup/"OK"

clock event growth
include ../growth/fight.steps
tap LiveResultCommon/"Home"
wait Home
open Honor
tap ProfilePresenter/SlotB/Icon
tap ProfilePresenter/RemoveButton
tap OkButton
wait Home
open IlkasCostumes
tap "The Loud Oilskin"
tap Confirm
disabled Confirm
include week.steps

clock event rave
restart
include ../title/enter.steps
tap Popup/"Close" # the login campaign
tap NextButton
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
wait RaveAllResultScore within 60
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
