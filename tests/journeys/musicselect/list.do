# Layouts, sorting, search and favourites.
account veteran
open SingleMusicSelect
tap OpenDisplayButton
tap Layout/Rows
tap SubInfoToggles/UnitName
tap SubInfoToggles/Bpm
tap SubInfoToggles/Rating
look ratings
tap SubInfoToggles/UnitName
tap Layout/Grid
absent "Below the title"
look grid
tap Layout/Wheel
back
drag CarouselView up 240
look wheel
tap OpenDisplayButton
tap Layout/Rows
tap LegacyOpenFilterButton
tap SortButtonArea/BPM
look sort
scroll SortFilterWindow/Scroll down to DefaultButton
look filters
tap "Recent"
look recent
tap "Popular"
look popular
tap "Popular"
tap OpenSearchButton
tap KeywordField
type ferry
tap KeywordSearchButton
absent OneLineGridView/"Slow Boats Home"
look search
tap TagField
type laid
tap TagSearchButton
look tags-found
tap ResetButton
tap "Laid-back"
expect OneLineGridView/"Slow Boats Home"
tap CloseSearchButton
tap "Slow Boats Home"
tap FavoriteButton
tap Deck1/Toggle
tap NameField
key SelectAll
type Ferry songs
key Enter
look favourites
tap Popup/"OK"
restart
open SingleMusicSelect
expect DetailWindow/"Slow Boats Home"
absent OneLineGridView/"Rosin and Sparks"
