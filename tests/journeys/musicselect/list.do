# Layouts, sorting, search and favourites.
account veteran
open SingleMusicSelect
tap OpenDisplayButton
tap Layout/Grid
tap SubInfoToggles/UnitName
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
tap OpenSearchButton
tap KeywordField
type ferry
tap KeywordSearchButton
absent OneLineGridView/"Slow Boats Home"
look search
tap "Laid-back"
expect OneLineGridView/"Slow Boats Home"
tap CloseSearchButton
tap "Slow Boats Home"
tap FavoriteButton
tap Deck1/Toggle
look favourites
tap Popup/"OK"
restart
open SingleMusicSelect
expect DetailWindow/"Slow Boats Home"
absent OneLineGridView/"Rosin and Sparks"
