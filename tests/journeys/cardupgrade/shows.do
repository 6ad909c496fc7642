# The limit breaks that change the picture of a card: the first one, and the one that brings it to life.
account veteran
open FirstLimitBreak
pause 1
look first-before now
pause 1.4
look first-after now
pause 2.6
look first-star now
open PremiumLimitBreak
pause 1.2
look premium-before now
pause 0.6
look premium-light now
pause 2
look premium-after now
back # skips the rest
pause 0.3
look premium-skipped now
