# The rankings and rewards of a rave, a club with more songs, and the next shift.
account veteran
clock event rave
open EventTop
wait TrendPanel
tap RankingButton
wait EventRanking
drag TipsPopUp left 700
tap Popup/"Close"
pause 1
look shift
tap RightArrow
pause 1
look event
tap RightArrow
pause 1
look season
tap BackButton
tap RewardsButton
wait EventRewards
pause 1
look audience
tap RightArrow
tap RightArrow
pause 1
look rewards
tap BackButton
tap MapButton
wait EventRaveMap
pause 1
look map
tap ObjectRect/Button#3
tap Popup/"Challenge"
wait EventTop
tap RaveButton
wait TipsPopUp
drag TipsPopUp left 700
tap Popup/"Close"
pause 1
look club
tap OpponentButton
pause 1.5
look opponents
clock +1d
expect The trend period has ended.
look ended
tap Popup/"Close"
wait EventTop
pause 2
look next
