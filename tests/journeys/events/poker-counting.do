# The hand on the day after the event, while the coins are counted.
account veteran
clock event poker
include enter.steps
clock +3d
expect The coins are being counted.
disabled FoldButton
look counting
