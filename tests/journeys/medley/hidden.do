# Four songs in their order reveal one that is in no list.
account veteran
open LiveModeSelect
tap MedleyButton
tap "Make your own medley"
wait MedleyMusicSelect
tap "Last Ferry, First Light"
tap Places/D
tap "Slow Boats Home"
tap Places/B
tap "Flour on the Set List"
tap Places/C
scroll OneLineGridView down to "North Pier Says D"
tap "North Pier Says D"
tap Places/A
tap DecideButton
expect "night of the sparks"
look found
tap Popup/"OK"
wait SingleMusicSelect
expect DetailWindow/"The Night of the Sparks"
look song
tap DecideButton
wait LiveDeckSelect
tap PreLive/Start
tap PreLiveOptionView/OkButton
wait SingleLive
finish live
wait LiveResultScoreGauge
open SingleMusicSelect
tap OpenSearchButton
tap KeywordField
type sparks
tap KeywordSearchButton
tap CloseSearchButton
expect "Rosin and Sparks"
absent "The Night of the Sparks"
