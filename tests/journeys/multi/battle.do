# A battle costs voltage as soon as the room is full, so the player is asked first. Places are shown during the song.
account veteran
open MultiRoomSelect
dismiss "Close" until JoinButton
tap EventRoomCellsView/A
tap JoinButton
look caution
tap Popup/"Yes"
wait MultiMatching
expect Egg and Spoon
wait MultiMusicSelect within 60
tap "You choose"
wait MultiDifficultySelect within 90
look difficulty
tap PreLive/Start
tap PreLiveOptionView/OkButton
wait MultiLive within 60
play notes badly
pause 26
look song now
include results.steps
dismiss Popup/"Close" or Popup/"OK" or BingoCardPanel/CloseButton or LiveResultCommon/"Next" until "To Room Select"
tap "To Room Select"
wait MultiRoomSelect
