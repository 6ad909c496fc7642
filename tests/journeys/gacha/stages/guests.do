# The name of the special guests flies together.
account veteran
open GuestsStage
pause 1
look gathering now
pause 0.6
look name now
