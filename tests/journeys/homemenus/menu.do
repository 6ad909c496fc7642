account veteran
open Home
tap MenuButton/MenuButton
tap CheckInButton
look check-in
tap Popup/"OK"
expect You have received the check-in reward.
tap Popup/"Close"
# The other stops
tap CheckInButton
tap Popup/"OK"
tap Popup/"Close"
tap CheckInButton
tap Popup/"OK"
tap Popup/"Close"
tap CheckInButton
tap Popup/"OK"
tap Popup/"Close"
tap CheckInButton
tap Popup/"OK"
tap Popup/"Close"
tap CheckInButton
tap Popup/"OK"
expect The reward has been received.
tap Popup/"Close"
tap ObtainableDiamondButton
expect Still to be earned
look diamonds
tap Popup/"Close"
open MissionTop
tap CategoryListView/5
expect "Check in at 5 stops"
look stops
open CheckInWithoutPermission
expect please allow permissions
