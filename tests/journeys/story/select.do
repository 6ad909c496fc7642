# The ways to the stories beside the main one.
account veteran
open StoryTop
tap EventStories
dismiss "OK"
expect "2024/09/14"
tap ShowEpisodeCharacterButton
expect Teo
tap "Close"
tap StoryFilter/SortTypeButton
tap "Read"
tap "Close"
expect "none that match"
look filtered
tap StoryFilter/SortTypeButton
tap "Unread"
tap "Collaboration"
tap "Close"
expect "2024/12/14"
absent "2024/09/14"
look collaborations
tap StoryFilter/SortTypeButton
tap "Reset to default"
tap "Close"
tap List/Banner
expect "Ilka wins the raffle"
back
dismiss "OK"
wait EventStorySelect
back
tap SideStories
look side
tap List/Thumbnail
dismiss "OK"
wait EventStorySelect
look lanterns-side
tap List/Banner
expect "One Glove, Brown"
open MainStorySelect
tap Second
look second
tap Prologue
dismiss "OK"
tap List/Banner
expect "Three children"
look prologue
back
dismiss "OK"
wait EventStorySelect
back
back
tap First
tap Chapter3
disabled Origin
look chapter3
tap Nova
dismiss "OK"
tap List/Banner
expect "and it hums"
back
dismiss "OK"
wait EventStorySelect
back
back
tap Season1
expect "Warm brass"
look lanterns
tap Tidewire
expect "Synthesisers"
tap MovieSelectButton
look movies
back
tap ConfirmButton
expect "The Tick"
look unit
