account veteran
open Home
tap MenuButton/MenuButton
tap CheckInButton
look check-in
tap Popup/"OK"
expect please allow permissions
tap Popup/"Close"
tap ObtainableDiamondButton
expect Still to be earned
look diamonds
tap Popup/"Close"
open CheckInAtTheHarbour
expect You have received the check-in reward.
tap Popup/"Close"
open CheckInAtTheHarbour
expect The reward has been received.
