# With "Random song" nobody chooses.
account veteran
open MultiRoomSelect
dismiss "Close" until JoinButton
tap SingleRoomCellsView/A
tap "Random song"
tap JoinButton
wait MultiMusicSelect within 60
look drawn
wait MultiDifficultySelect within 90
tap PreLive/Start
tap PreLiveOptionView/OkButton
wait MultiLive within 60
finish live
wait LiveResultScoreGauge
