# What the player received, and the details behind each icon.
account veteran
open ManyRewards
expect Coins
expect x2400
look many
hold ItemList/2/RewardIcon
expect Mystery Box
look random-item
tap "Confirm Contents"
expect 41.667%
look outcomes
back
absent "41.667%"
back
absent "Confirm Contents"
hold ItemList/3/RewardIcon
expect Member Details
look card-memory
back
absent "Member Details"
hold ItemList/4/RewardIcon
tap "Sample"
expect Stop
look track

open OneReward
look one
open OneHonor
look honor
open AudioDramaDetailPopup
look audio-drama
