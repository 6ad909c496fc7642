# With "Random song" nobody chooses, and with the other option everybody plays by hand.
account veteran
open MultiRoomSelect
dismiss "Close" until JoinButton
tap SingleRoomCellsView/A
tap "Random song"
tap "Nobody on full auto"
tap JoinButton
wait MultiMusicSelect within 60
look drawn
wait MultiDifficultySelect within 90
look manual
tap PreLive/Start
tap PreLiveOptionView/OkButton
wait MultiLive within 60
finish live
wait LiveResultScoreGauge
