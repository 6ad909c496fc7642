# After some days without a visit, home announces a new song, and a song that the game has given.
account veteran
include ../home/enter.steps
open MissedSong
clock +3d
restart
include ../title/enter.steps
dismiss Popup/"Close" or Popup/"OK" or "Tap to continue" or LoginBonus/NextButton until OneSong/Song
pause 2
look new-song now
tap OneSong/NextButton
expect "You received a song from Lanterns!"
look gift
