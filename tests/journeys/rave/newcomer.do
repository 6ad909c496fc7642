# A newcomer is led from the map into the lounge, and on to a recording.
clock event rave
open EventTop
wait TipsPopUp
look welcome
tap Popup/"Close"
pause 1
look pointer
tap RaveButton
wait TipsPopUp
drag TipsPopUp left 700
tap Popup/"Close"
pause 1
look decks
tap AutoSetDeckButton
look record
tap Popup/"Cancel"
