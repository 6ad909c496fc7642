# A boss in a song: it comes in, flinches at good notes, and changes its face with the rank. Another one is cheered up.
account veteran
open LiveDeckSelect
tap PreLive/Start
tap PreLiveOptionView/OkButton
wait SingleLive
pause 5
open BossInSong
pause 0.4
look coming now
play notes
pause 8
look early now
pause 0.1
look hit now
pause 30
look late now
open CheeredBossInSong
pause 2
look cheered now
finish live
wait LiveResultScoreGauge
