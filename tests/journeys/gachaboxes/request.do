# From the gachas to the choice of featured cards, and back to draw with it.
account veteran
open GachaTop
tap Popup/"Close"
drag Carousel up 176
pause 1
drag Carousel up 176
pause 1
drag Carousel up 176
pause 1
drag Carousel up 176
pause 1
drag Carousel up 176
expect Choose your cards
pause 1
look before
tap RemasterGachaSelectBonusButton
wait RemasterGachaSelectBonusMemberView
tap MenuButton/MenuButton
tap HonorButton
wait Honor
back
wait RemasterGachaSelectBonusMemberView
back
wait GachaTop
pause 1
tap SelectMemberButton
tap Recommend
tap Popup/"OK"
tap Decide
wait GachaTop
pause 1
look after
tap "Choose anew"
wait RemasterGachaPickupSelect
back
wait GachaTop
tap DrawButton#2
expect Spend
