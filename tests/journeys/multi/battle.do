# A battle costs voltage as soon as the room is full, so the player is asked first.
account veteran
open MultiRoomSelect
dismiss "Close" until JoinButton
tap EventRoomCellsView/A
tap JoinButton
look caution
tap Popup/"Yes"
wait MultiMatching
expect Egg and Spoon
back
wait MultiRoomSelect
