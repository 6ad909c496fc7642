# The question that may precede an anniversary card.
account veteran
open WhoAreYouStage
pause 1.6
look question now
