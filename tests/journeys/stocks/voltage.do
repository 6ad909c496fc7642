# Voltage is restored from the header, with items and with diamonds.
account veteran
open LiveDeckSelect
tap VoltagePurchaseButton
look ways
tap ItemButton
look items
tap "Cancel"
dismiss Popup/"Cancel"
tap VoltagePurchaseButton
tap DiamondButton
look diamonds
