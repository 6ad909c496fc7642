# From home to the main story.
account veteran
open Home
tap StoryButton
look top
tap MainStory
look generations
tap First
look chapters
tap Chapter1
dismiss "OK"
look stories
tap List/Banner
look first
tap "Signal at Two"
expect "Read the previous episodes"
look locked
# The game may end in the middle of an episode.
tap "The Notice"
tap PlaybackIcon
tap "With Voice"
wait TitleWindow within 120
