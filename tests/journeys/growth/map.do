# What a run is played with.
account veteran
clock event growth
open GrowthActionCards
look cards
