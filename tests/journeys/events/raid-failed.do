# Two songs for the boss who is met with 16 cards: one that the player leaves, and one that fails. Both lead back to him.
account veteran
clock event raid
clock +1d
open RaidSpecialBossSelect
tap ChallengeButton
wait RaidAllStarMusicSelect
tap DecideButton
wait RaidAllStarUnitDeckSelect
tap Start
tap PreLiveOptionView/OkButton
wait AllStarLive
pause 12
tap PauseButton
tap "Retire"
tap Popup/"OK"
wait RaidSpecialBossSelect
expect "30/100pt"
tap ChallengeButton
wait RaidAllStarMusicSelect
tap DecideButton
wait RaidAllStarUnitDeckSelect
tap Start
tap PreLiveOptionView/OkButton
wait AllStarLive
finish live miss
wait LiveResultScoreGauge
tap Next
wait LiveResultScore
expect Home
look exits
tap "Home"
wait Home
