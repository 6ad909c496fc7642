# The medley event: from its top to a set list, its song and back.
account veteran
open Home
clock event medley
include enter.steps
look top
tap SoloMedleyButton
wait EventMedleySelect
look set-lists
back
wait EventTop
tap RankingButton
wait EventRanking
tap RightArrow
expect High Score
look set-list-ranking
