# Extra training with a spare copy, then with the stock that replaces it.
account veteran
open CardStackWithCopy
look before
tap ExecuteButton
tap "OK"
pause 1.2
look show now
expect "One step takes" within 20
look after
open CardStackWithStock
look stock
tap ExecuteButton
disabled "OK"
tap OkToggle
look confirm
tap Popup/"OK"
expect "One step takes" within 20
look trained
