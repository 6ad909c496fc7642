# Voltage that a live has spent stays spent after a restart, and comes back with time.
account veteran
open LiveDeckSelect
expect VoltageText/"10"
tap PreLive/Start
tap PreLiveOptionView/OkButton
finish live
wait LiveResultScoreGauge
restart
open LiveDeckSelect
expect VoltageText/"9"
clock +1h
expect VoltageText/"10"
restart
open LiveDeckSelect
expect VoltageText/"10"
