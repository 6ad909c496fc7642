# The DJ room as a guest: the light stick, the stamps, the one that is asked for, and a lost connection.
open DJSimulatorGuest
pause 1
look club now
tap LightConfigButton
tap at 0.85 0.93 # where the stamps were opened
pause 1
tap LightConfigView/BackButton
tap LightConfigButton
pause 1
tap Tidewire
pause 2
tap Wave
pause 2
look stick now
tap StampSelectButton
pause 1
look stamps now
tap StampSelectView/BackButton
tap StampButton
pause 2
look asked now
room cut
tap StampListButton
tap StampSelectView/CellBase
expect Connection has been lost.
tap "OK"
wait Home
