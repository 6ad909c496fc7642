# The menu leads to the gachas, too.
account veteran
open Home
tap MenuButton/MenuButton
tap OptionMenuPopup/GachaButton
wait GachaTop
tap Popup/"Close"
expect first draw of the day
