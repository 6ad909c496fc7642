# A series of automatic lives, ended in the break after the first.
account veteran
open LiveDeckSelect
tap AutoLoopButton
look setup
tree PreLive
