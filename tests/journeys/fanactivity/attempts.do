# Before a song: the attempts that are left, more of them for paid diamonds, and a boost.
account veteran
open LiveDeckSelect
expect 5/5
look strip
tap PlayCountConfirmButton
look attempts
tap "Go to Purchase"
tap Count/Plus times 2
look purchase
tap Popup/"Purchase"
look confirm
tap "OK"
expect Purchased
look bought
tap "OK"
look unasked
tap "Don't Allow"
tap Popup/"Close"
tap BoostItemUseButton
tap BoostStockSelectionGridList/StockIcon
look boosts
tap "Use"
look use
tap "OK"
tap "OK"
expect "09:5"
look boosted
tap "Start"
tap PreLiveOptionView/OkButton
finish live
expect Score
