# What may come before an anniversary.
account veteran
open WhoAreYouStage
pause 1.6
look question now
