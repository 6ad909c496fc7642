# What each kind of gacha shows.
account veteran
open GachaTop
tap Popup/"Close"
drag Carousel up 176
pause 1
look second
drag Carousel up 176
pause 1
look third
drag Carousel up 176
pause 1
look fourth
tap InfoButton
tap Popup/"Close"
drag Carousel up 176
pause 1
look fifth
drag Carousel up 176
pause 1
look sixth
drag Carousel up 176
pause 1
look seventh
drag Carousel up 176
pause 1
look eighth
drag Carousel up 176
pause 1
look ninth
