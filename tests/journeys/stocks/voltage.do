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
tap "Restore"
tap "OK"
expect restored by 5!
tap "OK"
tap Popup/"Cancel"
expect VoltageText/"15"
same account
tap VoltagePurchaseButton
tap ItemButton
tap Popup/Plus
tap "Restore"
tap "OK"
expect restored by 1!
tap "OK"
expect VoltageText/"16"
