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
tap Popup/"Apply"
absent Popup
tap "Titles"
wait Honor
back
wait MultiRoomSelect
tap JoinButton
wait MultiMatching
look waiting
back
wait MultiRoomSelect
clock event growth # in which songs in rooms earn nothing
open MultiRoomSelect
dismiss Popup/"Close" until JoinButton
expect Not Held
