# The DJ room as its DJ: the guests, their stamps, and the gauge for the one that is asked for.
account veteran
open Home
tap MenuButton
tap DjSimulatorMultiButton
wait DJSimulatorHost
pause 5
look guests now
wait FeverGauge
pause 6
look asked now
wait FullCharge
look full now
pause 7.6
look special now
tap LeaveButton
wait Home
