# The song that the last live of a tour brings.
account veteran
open UnlockedSong
pause 1
look lands now
wait Arrival/Prompt/Text
look waits now
pause 0.2
tap at 0.5 0.5
pause 0.9
look opens now
wait Release/Song
pause 2
look song now
