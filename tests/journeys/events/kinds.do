# The top of every kind of event, each on its third day.
account veteran
clock event poker
open EventTop
wait TipsPopUp
drag TipsPopUp left 700
drag TipsPopUp left 700
drag TipsPopUp left 700
tap Popup/"Close"
look poker
clock event medley
open EventTop
wait TipsPopUp
drag TipsPopUp left 700
drag TipsPopUp left 700
drag TipsPopUp left 700
tap Popup/"Close"
look medley
clock event raid
open EventTop
wait TipsPopUp
drag TipsPopUp left 700
drag TipsPopUp left 700
drag TipsPopUp left 700
tap Popup/"Close"
look raid
clock event slot
open EventTop
wait TipsPopUp
drag TipsPopUp left 700
drag TipsPopUp left 700
drag TipsPopUp left 700
tap Popup/"Close"
look slot
clock event growth
open EventTop
wait TipsPopUp
drag TipsPopUp left 700
drag TipsPopUp left 700
drag TipsPopUp left 700
tap Popup/"Close"
look growth
clock event rave
open EventTop
look rave
