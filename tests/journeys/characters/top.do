# From home to everything about a character.
account veteran
open Home
wait Home
tap MenuButton
tap "Characters"
wait CharacterSelect
pause 2
look list
absent "Guests"
tap "Tidewire"
pause 2
look other-unit
tap ReceiveMissionRewardButton
look rank-up
tap "Close"
tap "Collect all"
look rank-ups
tap "Close"
tap "Meet"
wait CharacterTop
pause 2
look character
tap Tiles/"Album"
wait CharacterAlbum
back
wait CharacterTop
tap Tiles/"Memories"
wait CharacterMemory
back
wait CharacterTop
tap Tiles/"Costumes"
wait CharacterClothSelect
back
wait CharacterTop
tap "Profile"
wait CharacterProfile
look profile
back
wait CharacterTop
tap "Somebody else"
look choice
tap "Bas"
wait CharacterTop
expect "Bas Hollin"
tap "Missions"
look missions
tap "Collect"
expect "Dig Rank level up!"
tap "Close"
tap ContentRectTransform/0
look mission
tap "Close"
tap "Close"
tap "Rank rewards"
look rank-rewards
tap "Close"
tap Tiles/"Dig Rank"
wait CharacterRankCheck
look rank
tap "Raise parameters"
wait ParameterUpgrade
open RisenLimits
look risen-limits
tap "Close"
