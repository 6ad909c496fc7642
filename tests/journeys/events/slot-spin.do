# A jackpot with all seven effects, in the order in which they come. The times are those of the clips.
account veteran
clock event slot
open SlotSpin
wait EventSlotMachine
pause 0.5
look turning now
wait Figure
pause 0.2
look figure now
wait Reach
pause 0.4
look reach now
wait Shows/Stamp
pause 0.4
look stamp now
wait UnitLogo
pause 0.6
look logo now
wait FlavorText
pause 1.2
look words now
wait Shutdown
pause 0.5
look torn now
pause 0.9
look dark now
wait Phases/Card
pause 1.6
look card now
