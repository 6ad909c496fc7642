# A song that comes with a story: the list and the song's details lead there.
account veteran
open SingleMusicSelect
tap OpenSearchButton
tap KeywordField
type strings
tap KeywordSearchButton
tap CloseSearchButton
expect DetailWindow/"Read"
look locked
tap InfoButton
look details
tap Popup/"to get this song"
wait ChapterSelect
expect "The Notice"
back
wait SingleMusicSelect
tap BuyButton
wait ChapterSelect
