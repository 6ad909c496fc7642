account veteran
open Home
tap MenuButton/MenuButton
tap FriendButton
wait FriendList
look friends
tap ContentRectTransform/0/SetFavorite
wait ContentRectTransform/0/RemoveFavorite
tap ContentRectTransform/0/RemoveFavorite
absent ContentRectTransform/0/RemoveFavorite
tap "Pending Requests"
look requests
tap Approve
expect Approve this friend request
tap Popup/"OK"
expect Approved friend request.
tap Popup/"OK"
tap Deny
tap Popup/"Cancel"
tap Deny
tap Popup/"OK"
expect Rejected friend request.
tap Popup/"OK"
tap "Pending Requests Sent"
look sent
tap Cancel
look withdraw
tap Popup/"OK"
tap Popup/"OK"
# The list is still there where it was after a look at a profile.
scroll List down to "Odd Sock"
tap "Odd Sock"
wait UserProfile
back
wait FriendList
expect "Odd Sock"
tap SortTypeButton
expect Sort Friends
look sort
tap Popup/"Rank"
tap Popup/"Close"
expect 7/50
tap "Friend List"
tap SortDirectionButton
tap Release
expect Remove this friend
tap Popup/"OK"
expect Friend removed.
tap Popup/"OK"
tap IdSearchButton
tap FriendIdSearchPopup/Id
type 100000007
key Enter
tap "Search"
wait UserProfile
look visit
tap Request
expect Friend request sent.
tap Popup/"OK"
expect Withdraw
tap BlockButton
expect Add to Communication Block?
tap Popup/"OK"
expect Communication block registered.
tap Popup/"OK"
tap Request
expect Cannot send friend request
tap Popup/"OK"
tap UnblockButton
tap Popup/"OK"
expect Communication block removed.
tap Popup/"OK"
wait BlockButton
tap NextArrow
look visit-records
tap NextArrow
look visit-deck
back
wait FriendList
restart
open ChooseFriend
look choice
