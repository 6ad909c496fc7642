# The stories of a character and of their cards.
account veteran
open StoryTop
wait StoryTop
tap "Character stories"
wait EpisodeCharacterSelect
pause 2
look list
tap "Character story"
wait CharacterChapterSelect
look stories
tap "Member Episode"
look card-stories
tap "Character Story"
tap PlaybackIcon
look question
