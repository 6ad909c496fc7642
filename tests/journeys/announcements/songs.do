# New songs: one by one, and as a list.
account veteran
open NewSongs
pause 1.4
look intro now
wait OneSong/Song
pause 3
look first now
tap NextButton
pause 0.3
look second-lands now
pause 2
look second now
open ManyNewSongs
wait SongList/List
pause 3
look sliding now
tap SkipButton
pause 1
look list now
tap NextButton
