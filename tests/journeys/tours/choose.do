# A daily tour: its plays are used up, another is bought, and the player chooses the difficulty and the deck.
account veteran
open QuestMap
wait QuestMap
dismiss "Close" until "Start"
tap Carousel/BaseObject (2)
wait QuestMap
expect Requests after Midnight
look daily
tap MusicSelectButton
look price
tap "Restore"
wait QuestMusicSelect
absent DifficultySelector/Vantic
look difficulty
tap DetailWindow/DecideButton
wait LiveDeckSelect
look deck
back
wait QuestMusicSelect
back
wait QuestMap
expect Requests after Midnight
