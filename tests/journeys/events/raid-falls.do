# For a player who has just begun: the others have worn the boss down, and a song sends it home. Then the event ends.
clock event raid
open RaidBossSelect
clock +5h
open RaidBossSelect
look worn-down
tap BossNumber#2
tap JoinButton
wait SingleMusicSelect
tap DecideButton
wait TipsPopUp
drag TipsPopUp left 700
drag TipsPopUp left 700
drag TipsPopUp left 700
drag TipsPopUp left 700
drag TipsPopUp left 700
tap Popup/"Close"
wait LiveDeckSelect
tap PreLive/Start
tap PreLiveOptionView/OkButton
include ../multi/results.steps
dismiss Popup/"Close" or "Next" until LiveResultEventRaid
pause 4
look result now
dismiss Popup/"Close" or Popup/"OK" or "Next" until "To Raid Boss Select"
look exits
open EventTop
wait TipsPopUp
drag TipsPopUp left 700
drag TipsPopUp left 700
drag TipsPopUp left 700
tap Popup/"Close"
dismiss Popup/"Close" until RewardListPopup
look ranked
tap Popup/"Close"
look top
tap RewardsButton
wait EventRewards
look rewards
tap RightArrow
pause 1
tap RightArrow
pause 1
look boss-rewards
tap "Line Break Bonus"
look line-rewards
back
tap PlaySoloButton
wait RaidBossSelect
look next-boss
back
wait EventRaid
clock +3d
expect Please wait for the result announcement.
look counting
