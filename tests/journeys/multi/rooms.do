account veteran
open LiveModeSelect
tap MultiLiveButton
look help
dismiss "Close" until JoinButton
look rooms
tap EventRoomCellsView/C
disabled CreateRoomButton
tap SingleRoomCellsView/A
enabled CreateRoomButton
tap "Random song"
tap DetailButton
look power
tap DetailButton
tap "My character"
look character
tap Popup/"Cancel"
tap JoinButton
wait MultiMatching
look waiting
tap StampSelect/OpenButton
look picker
tap SelectView/CellBase#1
pause 1
look stamp now
pause 8
look company now
back
wait MultiRoomSelect
