# Draws an audition until it is complete, looks at the results again from the gacha, begins anew, and accepts one.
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
pause 1
drag Carousel up 176
pause 1
expect 2 times remaining
tap DrawButton#1
look question
include audition.steps
look complete
tap Popup/"Close"
back
wait GachaTop
pause 1
look top
expect DiamondText/"60,000"
tap GachaResultButton
expect All candidates have been drawn
tap Popup/"Close"
look results
tap AuditonFooter/ResetButton
look reset
tap Popup/"OK"
expect Go back to the gacha screen
look begin-anew
tap Popup/"OK"
wait GachaTop
expect 2 times remaining
tap DrawButton#1
include audition.steps
tap Popup/"Close"
tap AuditonFooter/OkButton
look price
tap Popup/"Confirmation"
expect Officially Accepted!
look accepted
tap Popup/"Next"
wait GachaTop
expect 1 time remaining
expect DiamondText/"57,500"
