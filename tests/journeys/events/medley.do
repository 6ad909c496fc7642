# The medley event: from its top to a set list, its song and back.
account veteran
clock event medley
include enter.steps
look top
tap MultiMedleyButton
wait MultiRoomSelect
dismiss Popup/"Close"
back
wait EventTop
tap SoloMedleyButton
wait EventMedleySelect
look set-lists
disabled "Both Bands and the Kettle"
tap "Home by the Last Boat"
wait MedleyDifficultySelect
tap DecideButton
wait LiveDeckSelect
look deck
expect "Without event"
tap PreLive/Start
tap PreLiveOptionView/OkButton
finish live
wait LiveResultScoreGauge
tap "Next"
wait LiveResultScore
dismiss BottomButtonContainer/"No" or Popup/"OK" or Popup/"Close" or "Tap the screen" or StampCardPopup/"Next" or StampCardPopup/"Close" until LiveResultCommon/"Next"
tap SaveMedleyButton
scroll MedleyEditListView down to "Set list 4"
tap SaveButton
settle
look saved
tap SaveButton
expect already a saved medley
tap "Cancel"
tap Popup/"Close"
dismiss BottomButtonContainer/"No" or Popup/"OK" or Popup/"Close" or "Next" until "Song Selection"
look result
tap "Song Selection"
wait EventMedleySelect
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
