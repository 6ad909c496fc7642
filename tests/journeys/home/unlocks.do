account veteran
open Home
open SupportMemberUnlockPopup
look support
tap "Unit Formation"
wait DeckEdit
open EpisodeUnlockListPopup
look episodes
tap "To Story"
wait UnitStorySelect
open EpisodeUnlockPopup
look episode
tap "To Story"
expect "Teo has finished the last verse"
