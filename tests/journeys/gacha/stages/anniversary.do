# The opening of an anniversary card.
account veteran
open AnniversaryStage
pause 1
look first now
pause 1.2
look second now
pause 0.9
look symbol now
pause 4.5
look message now
