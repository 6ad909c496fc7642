# The headers, the footer and the line about other players' scores.
account veteran
open BillingHeader
expect "720"
look billing
tap HideButton
absent DiamondAmountView
look billing-items
open FullHeader
expect The longest
look full
open HubModules
expect "Play live"
look hub
tap ScoreLoopView
disabled ScoreLoopView
open StockList
absent Plate
absent ScoreLoopView
look titled
