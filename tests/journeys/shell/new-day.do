# A new day begins while the menu is open above a screen that calls nobody. The badges follow it.
account veteran
open StockList
tap MenuButton/MenuButton
expect MissionBadge/"11"
clock +20h
expect MissionBadge/"10" within 5
look menu
