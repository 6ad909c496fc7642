# From the home screen through the menu's entries that leave it.
account veteran
open Home
tap MenuButton/MenuButton
disabled OptionMenuPopup/HomeButton
tap "Flyers"
wait FlierPopup
settle
back
absent FlierPopup
tap MenuButton/MenuButton
tap "Login bonus"
wait LoginCampaignBonus
tap NextButton
open Home
tap MenuButton/MenuButton
tap "Title screen"
expect "Player ID"
