# Somebody without friends is led to the search.
open Home
dismiss "OK"
tap MenuButton/MenuButton
tap FriendButton
wait FriendList
look nobody
tap "Search by ID"
expect "Your player ID"
tap "Cancel"
tap "Pending Requests"
absent "Search by ID"
