# Draws ten cards, skips the performance and comes back. The price is paid once.
account veteran
open GachaTop
tap Popup/"Close"
drag Carousel up 176
expect DiamondText/"60,000"
tap DrawButton#2
expect Spend 2500 Diamonds to draw in Both Shores
look question
tap Popup/"Draw"
dismiss "Skip" or TapToNext until Popup/"Close"
tap Popup/"Close"
look result
