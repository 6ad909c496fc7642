# Draws the free card and then ten, skips the performance, and comes back to the gacha. The price is paid once.
account veteran
open Home
tap GachaButton
tap Popup/"Close"
expect DiamondText/"60,050"
disabled DrawButton#2
tap DrawButton#1
expect Spend 0 Diamonds to draw in Songs of the Harbour
tap Popup/"Draw"
dismiss "Skip" or TapToNext or Popup/"Close" until NormalFooter/OkButton
settle
tap NormalFooter/OkButton
wait GachaTop
expect DiamondText/"60,050"
tap DrawButton#2
expect Spend 2500 Diamonds to draw in Songs of the Harbour
look question
tap Popup/"Draw"
dismiss "Skip" or TapToNext or Popup/"Close" until NormalFooter/OkButton
settle
look result
expect DiamondText/"57,550"
tap NormalFooter/OkButton
wait GachaTop
expect DiamondText/"57,550"
expect 71
look after
back
wait Home
