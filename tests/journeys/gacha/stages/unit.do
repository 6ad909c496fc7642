# The logo of a unit, and the message of a ★4 card.
account veteran
open UnitFlavorStage
pause 0.45
look ribbons now
pause 0.5
look landing now
pause 0.9
look logo now
pause 3.6
look message now
