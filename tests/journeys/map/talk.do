# From home to the town. A tap on a character starts a talk, which earns experience.
account veteran
open Home
tap StoryButton
tap Stories/Town
wait Map
pause 4
look quay now
expect "Ferry Quay"
tap Character1/Button
wait FinishIcon
look talk now
tap Menu/OpenButton
tap SkipButton
tap "Close"
expect "Lanterns"
pause 0.6
expect "+20"
pause 0.65
look experience now
absent Character2/NewBadge
tap EventStoryButton
wait EventStorySelect
dismiss "OK"
back
wait Map
tap Stories/"Main story"
wait MainStoryTop
back
wait Map
tap "Character stories"
wait EpisodeCharacterSelect
back
wait Map
tap Stories/"Characters"
wait CharacterSelect
back
wait Map
