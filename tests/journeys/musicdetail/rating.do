# Rating seasons, their rewards, and the way to a song.
account veteran
open LiveRating
expect Season/"Long Evenings"
look season
tap RewardTableButton
look rewards
tap TablePopupButton
look table
back
back
tap "Last Season"
expect Season/"Last Season"
absent ChallengeButton
look closed
tap Season/NextButton
expect Season/"Long Evenings"
tap Season/BeforeButton
expect Season/"Last Season"
tap TotalRatingButton
look total
tap RatingListView/"Long Evenings"
tap ChallengeButton
wait SingleMusicSelect
open RatingAssignedMusicPopup
look songs
back
open RatingDetailPopup
look charts
