# From the event top to the machine: a spin, the prizes, automatic play, the bonus time; then a song that earns medals.
account veteran
clock event slot
include enter.steps
pause 1
look top
tap "To the machine"
wait EventSlotMachine
pause 1
look machine
tap "What she gives"
pause 1
look prizes
tap Popup/"Close"
tap NextBetButton
expect ×10
look bet
tap PrevBetButton
expect ×1
tap PlayButton
dismiss Popup/"Close" until HundredFrame
pause 1.5
look full
tap PlayButton
wait RewardListPopup
look prize
tap Popup/"Close"
wait ChanceStart
pause 0.8
look chance-begins now
pause 4
dismiss Popup/"Close" until PlayButton
look chance
tap ShortEffectsToggle
tap AutoStartButton
wait AutoView
pause 6
look auto now
tap AutoStopButton
wait SlotAutoResultPopup
pause 1
look summary
tap Popup/"Close"
pause 1
dismiss Popup/"Close" until PlayButton
back
wait EventTop
