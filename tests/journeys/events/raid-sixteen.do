# In the raid's last two days the special boss is met with a deck of 16 cards.
account veteran
clock event raid
clock +1d
open EventTop
wait TipsPopUp
drag TipsPopUp left 700
drag TipsPopUp left 700
pause 1
look help
drag TipsPopUp left 700
tap Popup/"Close"
wait RaidSpecialCautionPopup
tap "To Special Live"
wait RaidSpecialBossSelect
look boss
tap BonusViewButton
wait EventRewards
look rewards
back
wait RaidSpecialBossSelect
tap ChallengeButton
wait RaidAllStarMusicSelect
look songs
tap DecideButton
wait RaidAllStarUnitDeckSelect
look deck
tap Slots/P
wait RaidAllStarDeckCardSelect
tap Content/11 # the only one who is not in the deck
look choice
tap "Change"
wait RaidAllStarUnitDeckSelect
look changed
tap "Recommend"
tap Popup/"OK"
settle
tap Start
tap PreLiveOptionView/OkButton
wait AllStarLive
play notes
pause 20
look song now
finish live
wait LiveResultScoreGauge
pause 4
look score-gauge
tap Next
wait LiveResultScore
pause 6
dismiss Popup/"Close" or "Tap the screen" or StampCardPopup/"Next" or StampCardPopup/"Close" or "No" until LiveResultCommon/"Next"
look score
tap "Next"
wait LiveResultEventRaid
dismiss Popup/"Close" until "Takes Eight Bows"
look cheered-up
dismiss Popup/"Close" or "Next" until "Live Rewards"
look live-rewards
dismiss Popup/"Close" until "Try again"
look exits
tap "Try again"
wait RaidSpecialBossSelect
look boss-again
back
wait EventRaid
look top
