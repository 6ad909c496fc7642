# Without a ticket for the top difficulty, the question leads to the shops.
account veteran
open SongsWithoutTickets
tap "Saltwater Signal"
tap DifficultySelector/"VANTIC"
tap DecideButton
look short
tap Popup/"To the Diamond Shop"
wait ExchangeShopList
