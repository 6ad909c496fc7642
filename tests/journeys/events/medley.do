# The medley event: from its top to a set list, its song and back.
account veteran
open Home
clock event medley
include enter.steps
look top
tap SoloMedleyButton
wait EventMedleySelect
look set-lists
disabled "Both Bands and the Kettle"
tap "Home by the Last Boat"
wait MedleyDifficultySelect
tap DecideButton
wait LiveDeckSelect
look deck
tap PreLive/Start
tap PreLiveOptionView/OkButton
finish live
dismiss "Next" or "Close" or "OK" until EventMedleySelect
expect High score
look played
back
wait EventTop
dismiss "Close" until RankingButton
tap RankingButton
wait EventRanking
tap RightArrow
expect High Score
look set-list-ranking
