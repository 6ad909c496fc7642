account veteran
open Home
tap MenuButton/MenuButton
tap HomeSettingButton
wait FavoriteCardSelect
tap Favorites/A
tap ListView/0
tap ListView/1
tap Favorites/B
tap Profile
tap Favorites/A
look chosen
tap ConfigButton
expect Detailed Settings
look settings
tap AutoHide/On
tap Popup/"OK"
tap BackgroundConfigButton
expect Live2D Settings on the Home Screen
tap Popup/"Cancel"
tap Favorites/B
tap RemoveButton
back
expect Return without saving
tap Popup/"Cancel"
tap DecideButton
wait Home/UnitButton
restart
open FavoriteCardSelect
look saved
