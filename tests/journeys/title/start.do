# A new player starts the game, and is known again after a restart.
expect Tap to start
look title unfinished
include ../home/enter.steps
look home
restart
tap StartButton
wait Home
