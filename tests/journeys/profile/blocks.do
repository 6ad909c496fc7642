account veteran
open Home
tap MenuButton/MenuButton
tap BlockButton
wait BlockList
expect 3/50
look matching
tap "By Entry Date"
look sort
tap Popup/"Close"
tap "Unblock"
expect Do you want to unblock this user?
tap Popup/"Cancel"
tap "Unblock"
tap Popup/"OK"
expect 2/50
tap "Communication"
expect 2/50
look communication
tap "Unblock"
tap Popup/"OK"
tap "Unblock"
tap Popup/"OK"
expect No users are blocked from communication.
look nobody
