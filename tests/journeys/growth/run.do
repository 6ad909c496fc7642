# A run goes on at another visit, or is given up.
account veteran
clock event growth
open GrowthStarted
wait TipsPopUp
drag TipsPopUp left 700
drag TipsPopUp left 700
drag TipsPopUp left 700
tap Popup/"Close"
pause 1
look running
tap Go
pause 0.5
look run
tap "Give this run up"
pause 0.5
look question
tap Popup/"OK"
wait EventGrowthMemberDeckEdit
back
wait EventTop
tap Go
wait EventGrowthMemberDeckEdit
open GrowthStarted
tap Go
tap Popup/"OK"
wait EventGrowthMap
