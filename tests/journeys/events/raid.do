# A raid from its top: a boss is chosen, a song hits it, and points open the special one.
account veteran
clock event raid
open EventTop
wait TipsPopUp
drag TipsPopUp left 700
drag TipsPopUp left 700
drag TipsPopUp left 700
tap Popup/"Close"
wait RaidSpecialCautionPopup
look caution
tap Popup/"Close"
pause 1
look top
tap "Play together"
wait RaidBossSelect
look rooms
tap HonorSettingButton
wait Honor
back
wait RaidBossSelect
tap Live2dConfigButton
tap "Cancel"
tap "New room"
look new-room
tap "Cancel"
tap "Find a room"
expect friend
tap "Close"
tap JoinButton
wait MultiMatching
look waiting
back
dismiss Popup/"Yes" or Popup/"OK" until RaidBossSelect
back
wait EventRaid
tap PlaySoloButton
wait RaidBossSelect
look bosses
tap BossNumber#3
pause 0.5
tap DetailButton
look power
tap DetailButton
tap JoinButton
wait SingleMusicSelect
tap "Slow Boats Home"
tap DecideButton
wait LiveDeckSelect
look deck
tap DeckView/Raid
look switch
tap "Cancel"
tap PreLive/Start
tap PreLiveOptionView/OkButton
include ../multi/results.steps
dismiss Popup/"Close" or "Next" until LiveResultEventRaid
pause 3
look result now
dismiss Popup/"Close" or Popup/"OK" or "Next" until "To Raid Boss Select"
tap "To Raid Boss Select"
wait RaidBossSelect
back
wait EventRaid
tap "Points for each boss"
wait RaidBossLocalPointList
look points
tap CheckRewardButton
look all-rewards
back
wait RaidBossLocalPointList
tap PointText
wait RaidBossLocalPointRewards
look rewards
tap RightArrow
tap SoloLiveButton
wait RaidBossSelect
back
back
back
wait EventRaid
tap "Your bosses"
wait RaidParticipatedBossList
look history
tap ShowRankingButton
wait EventRanking
look ranking
tap "Line Break Bonus"
look lines
back
back
wait EventRaid
tap PlaySpecialButton
wait RaidSpecialBossSelect
look special
tap BonusViewButton
wait EventRewards
look special-rewards
back
tap ChallengeButton
wait SingleMusicSelect
tap DecideButton
wait LiveDeckSelect
look special-deck
