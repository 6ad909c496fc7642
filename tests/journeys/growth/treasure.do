# A treasure waits for a choice, also after the program has ended.
account veteran
clock event growth
open GrowthTreasure
pause 1
look offers
disabled "Take it"
tap ListView/1
pause 0.5
look chosen
restart
open GrowthRun
tap ListView/0
tap "Take it"
pause 0.5
look taken
tap Popup/"Close"
enabled ActionCardView/A
