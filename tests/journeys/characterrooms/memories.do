# Hears a talk again.
account veteran
open OonasMemories
pause 1
look memories
expect Both Shores
tap "Growth Live"
look none
tap "Area Chat"
tap "Two Counters"
pause 1
tap "Two Counters"
wait FinishIcon
look again now
tap Menu/OpenButton
tap SkipButton
dismiss "Close" until "Area Chat"
pause 2
look afterwards now
