# Four players meet a boss in a raid room. Their song hits it, and leads back to the bosses.
account veteran
clock event raid
open EventTop
wait TipsPopUp
drag TipsPopUp left 700
drag TipsPopUp left 700
drag TipsPopUp left 700
tap Popup/"Close"
wait RaidSpecialCautionPopup
tap Popup/"Close"
tap "Play together"
wait RaidBossSelect
tap JoinButton
wait MultiMusicSelect within 60
look songs
tap "This one"
wait MultiDifficultySelect within 90
tap PreLive/Start
tap PreLiveOptionView/OkButton
wait MultiLive within 60
play notes
pause 20
look song now
include ../multi/results.steps
dismiss Popup/"Close" or "Next" until LiveResultEventRaid
pause 3
look result now
dismiss Popup/"Close" or Popup/"OK" or "Next" until "To Raid Boss Select"
tap "To Raid Boss Select"
wait RaidBossSelect
