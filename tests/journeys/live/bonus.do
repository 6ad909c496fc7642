# What events add to the choice of a deck.
account veteran
open EventStockSelectPopup
look event-items
open SpecificBonusCardPopup
look bonus-cards
