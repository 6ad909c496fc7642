# The hands of a series of songs.
account veteran
open PokerSeries
look hands
