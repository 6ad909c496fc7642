# The bonus time after a jackpot, and its extension.
account veteran
clock event slot
open SlotBonusTime
wait SlotBonusStartNoticePopup
pause 0.5
look notice
tap "Don't show this again"
tap Popup/"Close"
pause 0.5
expect Active
look running now
clock +16m
expect Extension Available
tap BonusTime/ExtendButton
wait SlotBonusExtendPopup
pause 0.5
tap Plus
look extend
tap Minus
tap Popup/"Extension"
expect Is this OK?
pause 0.5
look price
tap Popup/"OK"
expect Active
look extended now
include enter.steps
pause 1
look top
