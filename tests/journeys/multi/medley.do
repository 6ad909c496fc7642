# In a medley room everybody's song is played.
account veteran
clock event medley
open MultiRoomSelect
dismiss "Close" until JoinButton
tap EventRoomCellsView/A
tap JoinButton
wait MultiMusicSelect within 60
disabled DelegationButton
tap "This one"
wait MultiMedleyDifficultySelect within 90
look difficulty
tap PreLive/Start
tap PreLiveOptionView/OkButton
wait MultiLive within 60
pause 12
look song now
finish live
wait LiveResultScoreGauge
pause 4
look together
