# Without life the run is over after the first song, and the songs that were not played count nothing.
account veteran
open GradeDeckSelect
tap StartButton
tap "OK"
tap PreLiveOptionView/OkButton
wait GradeLive
pause 4
finish live miss
wait LiveResultScoreGauge
pause 2
tap "Next"
wait LiveResultScore
dismiss BottomButtonContainer/"No" until "Return to Stage Selection"
look total
tap ShowDanDetailButton
look songs
tap "Close"
tap "Return to Stage Selection"
wait GradeSelect
expect Grade 2
