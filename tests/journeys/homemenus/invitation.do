account veteran
open Home
tap InformationButton
scroll View down to "Bring a friend aboard"
tap "Bring a friend aboard"
expect Your invitation code
look code
tap CopyButton
expect Copied
tap Popup/"OK"
tap InviteeListButton
expect Invited Players 3/10
tap Request
expect Friend request sent.
tap Popup/"OK"
expect Withdraw
look invitees
tap MissionProgressButton
expect Play 10 songs
look progress
back
absent "Play 10 songs"
back
tap Tab/"Enter Invitation Code"
look entry
tap InvitationCodeInputField
type WRONG
key Enter
expect The Invitation Code is Incorrect
back
tap InvitationCodeInputField
key SelectAll
type ＨＡＲＢＯＵＲ
key Enter
expect Input Completed
tap Popup/"OK"
wait InviterProfileView
look inviter
restart
open FriendIdSearch
look search
tap FriendIdSearchPopup/Id
type 999
key Enter
tap "Search"
expect Player not found.
