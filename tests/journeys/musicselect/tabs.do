# The tab layout and its folders.
account veteran
open SongTabs
look recommended
tap Tabs/ComboRank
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
tap DecideButton
wait LiveDeckSelect
back
expect CurrentFolderCell/"Favorites 1"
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
