# The questions before something is spent.
account veteran
open ConsumeStockPopup
look consume
escape
absent Popup
open ConsumeRareStockConfirmPopup
disabled "OK"
tap OkToggle
enabled "OK"
look consume-diamonds
open ShortageStockPopup
look shortage
open VoltageShortagePopup
look voltage-shortage
