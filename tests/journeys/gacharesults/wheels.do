# The wheels while they stand, turn and have stopped.
account veteran
open StepDraw
wait SpinButton
look step
tap SpinButton
pause 2
look step-turning now unfinished
expect GET!
look step-prize
tap at 0.5 0.95
pause 1
look step-collected
tap "Close"
look step-result

open FestivalWheel
wait SpinButton
look festival
tap SpinButton
pause 2
look festival-turning now unfinished
expect GET!
look festival-prize
tap at 0.5 0.95

open FestivalWheels
look wheels
tap RouletteListOpenButton
look wheel-list
