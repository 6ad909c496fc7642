# A new player starts the game, and is known again after a restart.
expect Tap to start
look title unfinished
tap StartButton
dismiss Popup/"OK"
wait Home
look home unfinished
restart
tap StartButton
wait Home
