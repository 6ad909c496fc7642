# Both option popups from the menu, and the mode settings by themselves.
account veteran
open StockList
tap MenuButton/MenuButton
tap SystemOptionButton
look sound
tap Tab/"Notifications"
tap VoltageMax
look notifications
tap Tab/"Display"
look display
tap Tab/"Streaming"
tap ShowFairUseMusicToggle
look streaming
tap "Apply"
absent SystemOptionPopup
tap OptionMenuPopup/OptionButton
expect Live Settings
tap "Cancel"
absent OptionPopup
open AssistOptionPopup
look manual-mode
tap SimpleMode
look simple-mode
tap "Cancel"
