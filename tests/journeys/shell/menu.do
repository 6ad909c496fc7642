# The option menu, and the popups that belong to it.
account veteran
open LiveDeckSelect
tap DetailButton
look deck-power
tap DetailButton
tap MenuButton/MenuButton
look menu
tap "Jukebox"
look jukebox
tap "DU Zova"
tap "Between the Lines"
tap Select#2
look songs
tap JukeboxMusicSelectPopup/"Default"
tap Select#1
tap "Close"
expect JukeboxSettingPopup/"After the Show"
tap "Close"
tap "Terms"
tap "Privacy Policy"
look documents
tap "Close"
tap "Song gifts"
expect "Happy birthday!"
look gifts
scroll MusicPresentPopup/ScrollRect down to "From the harbour office"
tap "Close"
tap MenuButton/MenuButton
tap "System"
wait SystemOptionPopup
settle
back
absent SystemOptionPopup
tap "Live settings"
wait OptionPopup
settle
back
absent OptionPopup
tap MenuButton/MenuButton
tap "Help"
wait HelpPopup
tap FullScreenPopup/CloseButton
tap MenuButton/MenuButton
tap "Items"
wait StockList
absent OptionMenuPopup
open InGameQualityPopup
tap "Light"
look quality
tap "OK"
absent Popup
