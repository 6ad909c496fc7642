# The rankings and rewards of the bingo, and the way back to the same page.
account veteran
include enter.steps
tap RankingButton
wait EventRanking
look own-rank
tap "TOP20"
look best
tap "Border"
look borders
tap RightArrow
expect Displaying Day 3
look day
tap "Change day"
look choose-day
tap Popup/Minus
look earlier-day
tap Popup/"Change"
expect Displaying Day 2
tap LeftArrow
tap ProfileView
wait UserProfile
back
wait EventRanking
expect Bingo Points
look back-again
back
tap RewardsButton
wait EventRewards
look points
tap RightArrow
look ranks
tap RightArrow
look days
tap RightArrow
look all-players
