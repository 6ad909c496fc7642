# A veteran looks at the clubs and enters another one.
account veteran
clock event rave
open EventRaveMap
pause 1
look map
tap InfoWindow/RewardsButton
wait EventRewards
back
wait EventRaveMap
tap InfoWindow/RankingButton
wait EventRanking
drag TipsPopUp left 700
tap Popup/"Close"
back
wait EventRaveMap
tap InfoWindow/Tier/TierIcon
wait EventRaveTierCheckPopup
tap Popup/"Close"
tap ExplainButton
wait TipsPopUp
back
tap PlayGuideButton
pause 1
look guide
tap Popup/"Close"
tap ObjectRect/Button#3
wait RaveClubDetailPopup
pause 1
tap "Your party"
pause 1
look club
tap "Past Trends"
pause 1
look past
tap RightButton
pause 2
look next
tap LeftButton
pause 2
tap RightButton
pause 2
tap Popup/"Challenge"
wait EventTop
