# A whole round with strangers: a song, the wheel, the difficulty, the live and its results.
account veteran
open MultiRoomSelect
dismiss "Close" until JoinButton
tap SingleRoomCellsView/A
tap JoinButton
wait MultiMusicSelect within 60
pause 1
look songs
tap StampSelect/OpenButton
tap SelectView/CellBase#1
pause 0.5
look songs-stamp now
tap "This one"
pause 0.5
look chosen now
wait MultiMusicRoulette within 60
pause 1.2
look wheel now
wait ResultCell
pause 0.5
look drawn now
wait MultiDifficultySelect
look difficulty
tap StampPlace/OpenButton
look stamps
tap SelectView/CellBase#1
pause 0.5
look difficulty-stamp now
tap PreLive/Start
wait TimerPlace/Timer
look options
tap PreLiveOptionView/OkButton
pause 0.5
look ready now
wait MultiLive within 60
pause 1
look start now
play notes
pause 24
look song now
finish live
wait LiveResultScoreGauge
pause 4
look together
tap StampPlace/OpenButton
tap SelectView/CellBase#1
pause 0.5
look together-stamp now
tap LikeButton
absent LikeButton#3
tap FriendRequestButton
tap Popup/"OK"
tap AboveHead/BlockButton
tap Popup/"OK"
tap Popup/"OK"
tap AboveHead/UnblockButton
tap Popup/"OK"
tap Popup/"OK"
tap "Next"
wait LiveResultScore
pause 6
dismiss Popup/"OK" or Popup/"Close" or "Tap the screen" or StampCardPopup/"Next" or StampCardPopup/"Close" or "No" until LiveResultCommon/"Next"
tap MultiScoreButton
look compared
tap Popup/"Close"
tap "Next"
wait LiveResultExp
pause 4
dismiss Popup/"Close" or Popup/"OK" or BingoCardPanel/CloseButton or LiveResultCommon/"Next" until "To Room Select"
tap "To Room Select"
wait MultiRoomSelect
tap JoinButton
wait MultiMatching
