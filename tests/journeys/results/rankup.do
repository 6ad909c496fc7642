account veteran
open RankUpResult
pause 1.1
look boost now
pause 6
expect Rank up!
expect Voltage!
look rank
tap "Next"
expect Bond Rewards
tap "Close"
expect Lanterns
look unit
tap "Close"
look leave
open PlayerRankupPopup
look player
open MedleyResult
pause 5
look medley
tap ToggleButton
expect Technical score
