# Draws an audition until it is complete, looks at the results again from the gacha, and accepts one.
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
tap Popup/"Draw"
dismiss "Skip" or TapToNext or Popup/"Close" until AuditonFooter/OkButton within 200
settle
tap AuditonFooter/OkButton
tap Popup/"Draw"
dismiss "Skip" or TapToNext or Popup/"Close" until AuditonFooter/OkButton within 200
settle
expect 2/2 Result
tap AuditonFooter/OkButton
tap Popup/"Draw"
dismiss "Skip" or TapToNext until "Candidate recruitment is now complete" within 200
look complete
tap Popup/"Close"
back
wait GachaTop
pause 1
look top
expect DiamondText/"60,000"
tap GachaResultButton
expect Candidate recruitment is now complete
tap Popup/"Close"
tap AuditonFooter/OkButton
look price
tap Popup/"Confirmation"
expect Officially Accepted!
look accepted
tap Popup/"Next"
wait GachaTop
expect 1 times remaining
expect DiamondText/"57,500"
