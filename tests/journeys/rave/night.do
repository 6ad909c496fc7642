# The whole way round: a club on the map, its lounge, a battle, and back with a larger audience.
account veteran
clock event rave
open EventRaveMap
tap ObjectRect/Button#3
tap Popup/"Challenge"
wait EventTop
pause 1
look lounge
tap RaveButton
wait EventRaveDeckSelect
wait TipsPopUp
drag TipsPopUp left 700
tap Popup/"Close"
tap OpponentButton
tap TargetDecisionButton
tap Popup/"OK"
wait RaveAllResultScore within 60
dismiss Popup/"OK" or Popup/"Close" until BackButton
pause 3
look results
tap BackButton
wait EventTop
pause 1
look grown
