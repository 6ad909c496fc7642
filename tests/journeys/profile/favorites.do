account veteran
open Home
tap MenuButton/MenuButton
tap HomeSettingButton
wait FavoriteCardSelect
tap First
tap ListView/0
tap ListView/1
tap Second
tap Profile
tap First
look chosen
tap ConfigButton
expect Detailed Settings
look settings
tap Navigation/On
tap AutoHide/On
tap Popup/"OK"
tap UiIcon
tap ListView/16
look navigation
tap BackgroundConfigButton
expect Live2D Settings on the Home Screen
tap Popup/"Cancel"
tap Second
tap RemoveButton
back
expect Return without saving
tap Popup/"Cancel"
tap DecideButton
wait Home/UnitButton
look home
tap StoryButton
wait StoryTop/Town
look stories
tap Town
wait Map/AreaMapButton
look town
back
wait StoryTop/Town
tap HomeButton
tap ClubButton
wait Club/DjTimeButton
look club
tap MenuButton/MenuButton
wait OptionMenuPopup
look menu
restart
open FavoriteCardSelect
look saved
