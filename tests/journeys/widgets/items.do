account veteran
open StockList
expect Diamonds
look currencies
tap "Training"
look training
hold "Rehearsal Note"
expect Gives a card a little experience.
look detail
back
absent "Close"
