# Completed missions slide in one after another.
account veteran
open MissionBanners
expect "Play 3 songs"
pause 0.3
look mission now
expect "Trade once at the shops"
expect "This week"
pause 2
absent MissionCompleted
