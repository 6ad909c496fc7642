# A club item gains a level in front of the room.
account veteran
open ClubUpgradeItem
look list
tap "Monitor"
look monitor
tap "Signal Lamp Wall"
look details
tap "Upgrade"
look question
tap "Upgrade"
pause 1
look upgraded
tap "Close"
tap "Left Turntable"
pause 0.5
look disc
tap "Monitor"
tap "Signal Lamp Wall"
tap "Look at it"
pause 1
look demo now
tap at 0.5 0.5
settle
expect Look at it
