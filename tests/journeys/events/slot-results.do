# What a song earns for the machine.
account veteran
clock event slot
include enter.steps
tap EventSlot/LiveButton
wait LiveModeSelect
tap FreeLiveButton
wait SingleMusicSelect
tap "Slow Boats Home"
tap DecideButton
wait LiveDeckSelect
tap PreLive/Start
tap PreLiveOptionView/OkButton
include ../multi/results.steps
dismiss Popup/"Close" or "Next" until LiveResultEventSlot
pause 4
look medals
clock +3d
open EventTop
expect We are counting
look counting
clock +1d
open EventTop
look results
