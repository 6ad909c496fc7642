# The headers, the footer and the line about other players' scores.
account veteran
open HubModules
expect "Play live"
look hub
tap ScoreLoopView
disabled ScoreLoopView
open StockList
absent Plate
absent ScoreLoopView
look titled
