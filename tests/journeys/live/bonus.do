# The event bonuses on the deck screen.
account veteran
open EventStockSelectPopup
look event-items
tap Cells/Double
open SpecificBonusCardPopup
look bonus-cards
