# A grade from the tower to its stamp. The life is carried from song to song.
account veteran
open LiveModeSelect
tap DanniButton
wait GradeSelect
look tower
tap GradeSelectListView/7
expect Grade 5: Lantern hand
look passed
tap ReachedHighestGradeView
look seasons
tap "Close"
tap GradeSelectListView/6/ClearFriendListButton
look friends
tap "Close"
tap GradeSelectListView/4
tap "Challenge"
wait GradeDeckSelect
look deck
tap StartButton
look rules
tap "OK"
wait PreLiveOptionView
absent BackButton
look options
tap PreLiveOptionView/OkButton
wait GradeLive
pause 8
look song now
finish live good
wait LiveResultScoreGauge
tap "Next"
wait LiveResultScore
pause 3
look first
tap "Next"
wait GradeLive
finish live great
wait LiveResultScoreGauge
tap "Next"
wait LiveResultScore
dismiss BottomButtonContainer/"No" until "Next"
tap "Next"
wait GradeLive
finish live
wait LiveResultScoreGauge
pause 3
look passed_run
tap "Next"
wait LiveResultScore
dismiss BottomButtonContainer/"No" until "Return to Stage Selection"
expect Cleared # one note of the first song was missed
look total
tap ShowDanDetailButton
look songs
tap "Close"
tap "Return to Stage Selection"
wait GradeSelect
wait RewardListPopup
look reward
tap Popup/"Close"
pause 1
look next
