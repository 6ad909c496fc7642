# The buttons of the detail window.
account veteran
open SingleMusicSelect
tap "Saltwater Signal"
tap DifficultySelector/Normal
look window
tap ShowTrendButton
tap MovieModeButton
look movie
tap Popup/"OK"
wait MovieOnObject
settle
look trends
tap AchieveButton
expect "Times Cleared"
look achievements
tap Popup/"OK"
tap ScoreRankingButton
look friends
tap FavoriteFriendToggle
look favourite-friends
tap Popup/"Close"
tap InfoButton
tap MusicDetailPopup/DifficultyChandeButton
tap MusicDetailPopup/ShowTrendButton
tap MusicDetailPopup/ShowJacketButton
tap MusicDetailPopup/FavoriteButton
expect "Save to Favorites"
tap "Cancel"
look song
