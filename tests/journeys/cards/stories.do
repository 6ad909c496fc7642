# From a card to the story that features it, and to its own story.
account veteran
open FeaturedCardDetail
look detail
tap FeaturedStoryButton
expect "The Notice"
tap BackButton
wait CardDetail
tap EpisodeButton
look story
tap "Without Voice"
wait TitleWindow within 120
tap Menu/OpenButton
tap SkipButton
expect "Claimed rewards!" within 60
tap "Close"
wait CardDetail
absent AchieveIcon
look read
