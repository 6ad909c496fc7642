# A newcomer is led over the map into the first club.
clock event rave
open LiveModeSelect
pause 1
tap EventTopButton
wait EventRaveMap
wait TipsPopUp
drag TipsPopUp left 700
look tips
tap Popup/"Close"
pause 1
look pointer
tap ObjectRect/Button#4
wait RaveClubDetailPopup
pause 1
look club
tap Popup/"Challenge"
wait EventTop
