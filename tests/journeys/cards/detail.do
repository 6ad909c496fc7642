# The three tabs of a card, its illustration, and its place in the profile.
account veteran
open CardDetail
look first
tap "Bond"
look bond
tap "Extra Training Info"
look training
tap "Basic Information"
tap Pose
pause 1
look pose
tap IllustExpandButton
look fit
tap ExpandButton
look largest
drag Largest up 300
tap ShrinkButton
absent ShrinkButton
tap SetProfileCardButton
tap IllustChangeButton
same account
tap UnsetProfileCardButton
wait SetProfileCardButton
tap CharacterTopButton
wait CharacterTop
back
wait CardDetail
# A new card's story is locked; another card is a navigation card.
open NewCardDetail
tap EpisodeButton
look locked
open ReplacedSkillCardDetail
tap RestoreSkill
look skill
tap "Cancel"
open NavigationCardDetail
look navigation
tap "Extra Training Info"
look functions
