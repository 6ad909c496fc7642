# From the live select to a floor, its song and deck, and back to the tower with the next floor open.
account veteran
open LiveModeSelect
tap TowerButton
wait TowerSelect
look towers
tap ListView/0
wait TowerStageSelect
look floors
tap "Boots Off"
wait TowerMusicSelect
look song
tap DetailWindow/DecideButton
wait TowerDeckSelect
tap Start
tap PreLiveOptionView/OkButton
wait AllStarLive
finish live
wait LiveResultScoreGauge
tap Next
wait LiveResultScore
dismiss BottomButtonContainer/"No" until "Boots Off Clear Reward"
tap Popup/"Close"
tap Next
wait TowerStageSelect
look climbed
