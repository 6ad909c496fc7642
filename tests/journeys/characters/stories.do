# The stories of a character and of their cards.
account veteran
open StoryTop
wait StoryTop
tap "Character stories"
wait EpisodeCharacterSelect
pause 2
look list
tap "Character Story"
wait CharacterChapterSelect
look stories
tap "Member Episode"
look card-stories
tap ShowEpisodeCharacterButton
look who-appears
tap Popup/"Close"
tap "Character Story"
tap PlaybackIcon
look question
tap "Without Voice"
wait TitleWindow within 120
tap Menu/OpenButton
tap SkipButton
expect "Claimed rewards!" within 60
tap "Close"
wait CharacterChapterSelect
look read
tap "Somebody else"
tap "Teo"
tap "Proof"
expect Dig Rank of Teo Marrin is 100 or higher
look rank-needed
