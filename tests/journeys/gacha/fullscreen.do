# The featured members without the controls: two of them, a group, one alone, a picture of the gacha's own, and a figure.
account veteran
open GachaTop
tap Popup/"Close"
pause 1
tap HideButton
pause 1
absent Carousel
look two
tap at 0.5 0.5
expect first draw of the day
drag Carousel up 176
pause 1
tap HideButton
pause 1
look group
tap at 0.5 0.5
pause 1
look group-again
drag Carousel up 176
pause 1
drag Carousel up 176
pause 1
drag Carousel up 176
pause 1
drag Carousel up 176
pause 1
tap HideButton
pause 1
look one
back
expect Choose your cards
drag Carousel up 176
pause 1
tap HideButton
pause 1
look animated
back
pause 1
drag Carousel up 176
pause 1
drag Carousel up 176
pause 1
tap HideButton
pause 1
look own-picture
back
pause 1
look own-picture-again
drag Carousel up 176
pause 1
tap CostumeButton
pause 2
tap HideButton
pause 1
look figure
back
pause 1
look figure-again
