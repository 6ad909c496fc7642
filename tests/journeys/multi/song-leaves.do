# The song leaves the game while a battle plays it. There is no result, and the voltage comes back.
account veteran
open MultiRoomSelect
dismiss "Close" until JoinButton
look before
tap EventRoomCellsView/A
tap JoinButton
tap Popup/"Yes"
wait MultiMusicSelect within 60
tap "You choose"
wait MultiDifficultySelect within 90
look paid
tap PreLive/Start
tap PreLiveOptionView/OkButton
wait MultiLive within 60
pause 5
open SongLeaves
finish live
expect The song became unavailable
look notice
tap Popup/"OK"
wait MultiRoomSelect
look after
