# A veteran uses the SD card of an earlier run. Later in the event there is no way to the map, but SD cards still work.
account veteran
clock event growth
clock +4d
open EventTop
pause 1
look counting
tap "Parameter Update"
wait EventGrowthOverwriteParameter
look members
tap ListView/LockButton
pause 0.5
look requirements
tap Popup/"Close"
tap ListView/1
pause 0.5
look chosen
tap "Use the SD card"
look question
back
absent Popup
tap "Use the SD card"
tap Popup/"Update"
pause 0.5
look done
tap Popup/"OK"
disabled "Use the SD card"
open GrowthSDCard
look earned
open GrowthSDCards
look choice
tap Choices/Earned
tap Popup/"Keep this one"
pause 0.5
look confirm
