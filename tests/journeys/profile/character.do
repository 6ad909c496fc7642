account veteran
open UserProfile
tap Live2dConfigButton
expect Live2D Settings on the Profile Screen
look scenery
tap Popup/"Rehearsal Room"
tap Popup/"Apply"
absent Popup
settle
look rehearsal
tap BackgroundToggleButton
settle
look card
restart
open UserProfile
expect Old Salt's Profile
look card-kept
restart
open RoomCharacter
expect Live2D Settings on the Multi Live Screen
look room
