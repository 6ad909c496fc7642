# Voltage is restored from the header, with items and with diamonds.
account veteran
open LiveDeckSelect
tree StatusHeader
