# The event bonuses on the deck screen.
account veteran
open EventStockSelectPopup
look event-items
open SpecificBonusCardPopup
look bonus-cards
