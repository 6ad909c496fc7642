# The bingo's top from the first visit to the end of the event.
account veteran
open EventTop
wait TipsPopUp
look first-visit
drag TipsPopUp left 700
drag TipsPopUp left 700
drag TipsPopUp left 700
tap Popup/"Close"
look top
