# A room that refuses a choice says so, and the player chooses again.
account veteran
open MultiRoomSelect
dismiss "Close" until JoinButton
tap SingleRoomCellsView/A
tap JoinButton
wait MultiMusicSelect within 60
room refuse IMultiLiveHub/SelectMusicAsync
tap "This one"
expect This is not possible
tap Popup/"OK"
tap "This one"
wait MultiDifficultySelect within 90
room refuse IMultiLiveHub/SelectDifficultyAsync
tap PreLive/Start
tap PreLiveOptionView/OkButton
expect This is not possible
tap Popup/"OK"
look again
tap Selector/Easy
tap PreLive/Start
tap PreLiveOptionView/OkButton
wait MultiLive within 60
