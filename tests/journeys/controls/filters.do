# The popups that sort and filter lists.
account veteran
open MusicSortFilterView
tap "Level"
look music-sort
scroll Popup/Window down to DefaultButton
look music-filters
tap DefaultButton
tap "Close"
open CardSortFilterPanel
look card-sort
scroll Popup/Window down to DefaultButton
look card-filters
tap "Close"
open EventStoryFilterPopup
tap "Unread"
look event-stories
tap "Close"
open CharacterFilterPopup
tap CharacterCells/B
tap AllCheckToggle
tap AllCheckToggle
look characters
tap "OK"
open EpisodeCharacterPopup
look episode-characters
escape
absent Popup
