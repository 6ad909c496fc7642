# Spends several tickets at once, of which each brings a card.
account veteran
open GachaTop
tap Popup/"Close"
drag Carousel up 176
pause 1
tap DrawButton#3
tap Popup/Plus
expect Spend Draw Ticket to draw in Both Shores
look question
tap Popup/"Draw"
dismiss "Skip" or TapToNext or Popup/"Close" until NormalFooter/OkButton within 200
wait Icons/CardIcon#2
look result
