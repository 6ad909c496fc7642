# Everything that a draw can bring besides its cards, and where the player reads about it.
account veteran
open DrawWithExtras
expect Get Items!
look extra
tap "Close"
expect Get Items!
look stocks-received
tap "Close"
expect Choose Select Bonus number 1!
tap "Close"
look choices
tap "Collect"
look confirm
tap "OK"
expect Claimed rewards!
tap "Close"
wait SpinButton
look surprise
tap SpinButton
pause 2
look surprise-turning now unfinished
expect GET!
look surprise-prize
tap at 0.5 0.95
tap "Close"
look result

open GachaBonusCheckPopup
look mission
tap "Bonus per Draw"
look per-draw
tap "Close"
open GachaExtraBonusCheckPopup
look extras
tap TargetGachaListButton
look eligible
tap "Close"
tap "Close"
open GachaDrawBonusStockCheckPopup
look stocks
tap "Close"
open GachaRates
look rates
