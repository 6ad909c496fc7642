account veteran
open MoviePlayer
expect "Download size"
look question
tap "Play"
wait PauseButton
pause 3
look playing now
tap PauseButton
look interruption
tap "Resume"
pause 1
back
tap "Interrupt"
absent PauseButton
