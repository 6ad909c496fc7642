# From home through the card menu to the list, a card and its growth, and back to the same place.
account veteran
open Home
tap UnitButton
look top
tap Menu/"Characters"
wait CharacterSelect
back
wait CardTop
tap Members
expect "Member Training"
look members
tap Content/2
wait CardDetail
back
wait MemberTraining
tap "Extra Training"
look spare
tap SpecificToggle
look all
tap Content/0
wait CardStack
back
wait MemberTraining
look returned
tap "Limit Break"
look limit
