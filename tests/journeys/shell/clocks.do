# Two cards that tell the time.
account veteran
open MoonClockCard
include ../home/notices.steps
tap ToggleButton
pause 2
look moon
open SignalClockCard
include ../home/notices.steps
pause 2
look signal
