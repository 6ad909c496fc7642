# The tab layout and its folders.
account veteran
open SongTabs
look recommended
drag SubTabs left 700
tap SubTabs/EventFolderLogo
expect OneLineGridView/"Count the Heads"
absent OneLineGridView/"Rosin and Sparks"
look event
tap Tabs/ComboRank
expect FolderList/"Perfect Full Combo"
tap Tabs/ScoreRank
look ranks
tap Tabs/Level
tap SubTabs/"EASY"
look levels
tap FolderList/"Level  3"
look level
hold OneLineGridView/ContentRectTransform/0
wait MusicDetailPopup
tap Popup/"Close"
tap DifficultySelector/Normal
expect CurrentFolderCell/"Level  6"
tap Tabs/Favorite
look favourites
tap FolderList/"Favorites 1"
tap FavoriteButton
tap NameField
key SelectAll
type Ferry songs
key Enter
tap Popup/"Cancel"
expect CurrentFolderCell/"Ferry songs"
tap DecideButton
wait LiveDeckSelect
back
expect CurrentFolderCell/"Ferry songs"
tap CurrentFolderCell
tap OpenDisplayButton
tap ClearToggles/Count
tap DisplayWindow/RatingView
expect "Your average best score"
expect FolderList/"Favorites 2"
back
tap TabList/Search
tap "Fast"
expect OneLineGridView/"Rosin and Sparks"
look tag
tap NewOpenFilterButton
look filter
tap CloseFilterButton
tap Tabs/Level
expect TabList/Search/"Search"
