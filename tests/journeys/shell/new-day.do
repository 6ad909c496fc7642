# A new day begins while the menu is open above a screen that calls nobody. The badges follow it.
account veteran
open StockList
tap MenuButton/MenuButton
expect MissionBadge/"16"
clock +20h
expect MissionBadge/"15" within 5
look menu
