account veteran
open Home
tap MenuButton/MenuButton
tap MileageButton
expect 1280
expect 720
look top
tap RewardConfirmButton
expect Platinum
look bonuses
restart
open MileageRankUp
expect Next month's Mileage rank
look rank-up
tap "To Mileage"
expect Miles this month
