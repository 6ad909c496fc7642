account veteran
open Home
tap MenuButton/MenuButton
tap MileageButton
expect 1280
expect 720
look top
tap "What is Mileage?"
wait TipsPopUp
back
absent TipsPopUp
tap RewardConfirmButton
expect Platinum
look bonuses
tap Popup/"Close"
tap "Monthly missions"
wait MissionTop
expect "Play 60 songs"
absent Popup
restart
open MileageRankUp
expect Next month's Mileage rank
look rank-up
tap "To Mileage"
expect Miles this month
# In the second week, each diamond counts twice.
clock event poker
open GachaTop
dismiss Popup/"Close"
expect 2 times the points earned
look campaign
