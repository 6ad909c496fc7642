# A room that draws the songs itself refuses to do so at once. Nobody can choose there, so the player waits for its deadline.
account veteran
open MultiRoomSelect
dismiss "Close" until JoinButton
tap SingleRoomCellsView/A
tap "Random song"
room refuse IMultiLiveHub/SelectMusicAsync
tap JoinButton
wait MultiMusicSelect within 60
expect This is not possible
tap Popup/"OK"
wait MultiDifficultySelect within 150
