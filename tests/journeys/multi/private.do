account veteran
open MultiRoomSelect
dismiss "Close" until JoinButton
tap CreateRoomButton
look create
tap Popup/"Create Room"
wait PrivateMultiMatching
look alone
tap StampSelect/OpenButton
look picker
tap SelectView/CellBase#1
pause 1
look stamp now
tap ShowRoomKeyButton
tap CopyRoomKeyButton
expect Copied.
tap Popup/"OK"
tap InviteFriendButton
look invite
tap CheckBox#1
tap Popup/"OK"
expect Invitation sent.
tap Popup/"OK"
enabled InviteBotButton
pause 2
look joined
tap RoomOpenButton
look open
tap SkipConfirmToggle
tap Popup/"OK"
expect Room Opened
back
wait MultiRoomSelect
tap FindRoomButton
look search
tap SearchFriendRoomButton
look friends
tap InvitationListView/0
look confirm
tap Popup/"OK"
wait PrivateMultiMatching
look guest
back
wait MultiRoomSelect
tap FindRoomButton
tap JoinWithRoomIdButton
look key
tap KeyInput
type 12
key Enter
tap Popup/"Enter Room"
expect Not find
tap Popup/"OK"
