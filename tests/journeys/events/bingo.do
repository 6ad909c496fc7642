# From the event top to a song, whose points draw balls; then the card, its rewards and the next card.
account veteran
open Home
tap EventView/"Event"
wait TipsPopUp
drag TipsPopUp left 700
drag TipsPopUp left 700
drag TipsPopUp left 700
tap Popup/"Close"
look top
tap ExplainButton
wait TipsPopUp
back
absent TipsPopUp
tap InformationButton
look information
back
tap AutoNextCardInfoButton
look automatic-card
tap Popup/"OK"
tap "Special card"
tap "Achievements"
wait MissionTop
back
wait EventTop
tap Buttons/"Missions"
wait MissionTop
back
wait EventTop
tap "Bingo card"
wait BingoCardPanel
look card
tap BingoCardPanel/RewardsButton
look rewards
tap PhaseSelector/Phase3
tap "NUMBER HIT"
look rewards-later
tap Popup/"Close"
tap BingoCardPanel/CloseButton
tap FreeLiveButton
wait SingleMusicSelect
tap "Slow Boats Home"
tap DecideButton
wait LiveDeckSelect
tap PreLive/Start
tap PreLiveOptionView/OkButton
finish live
wait LiveResultScoreGauge
pause 3
tap "Next"
wait LiveResultScore
pause 6
dismiss Popup/"OK" or Popup/"Close" or "Tap the screen" or StampCardPopup/"Next" or StampCardPopup/"Close" or "No" until LiveResultCommon/"Next"
tap "Next"
wait LiveResultExp
pause 4
tap "Next"
pause 4
dismiss "Close"
pause 2
dismiss "Close"
tap "Next"
wait RewardListPopup
tap Popup/"Close"
wait BingoCardPanel
pause 0.3
look draw now
pause 1
look opened now
wait BingoAcquiredRewardsPopup
look won
tap Popup/"Close"
look after-draw
tap BingoCardPanel/NextCardButton
look give-up
tap "Select Card"
look select
tap SpecialCard
pause 1
expect Special Bingo Card
look special
tap BingoCardPanel/CloseButton
pause 1
look result
