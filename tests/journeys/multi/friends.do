# A round in the private room of a friend, and back to it.
account veteran
open MultiRoomSelect
dismiss "Close" until JoinButton
tap FindRoomButton
tap SearchFriendRoomButton
tap InvitationListView/0
tap Popup/"OK"
wait PrivateMultiMatching
wait MultiMusicSelect within 90
tap RandomButton
wait MultiDifficultySelect within 90
tap PreLive/Start
tap PreLiveOptionView/OkButton
wait MultiLive within 60
include results.steps
dismiss Popup/"Close" or Popup/"OK" or BingoCardPanel/CloseButton or LiveResultCommon/"Next" until Buttons/Back
tap Buttons/Back
wait PrivateMultiMatching
