# Each kind of growth, from member training and back to the same tab; and from the details of a card.
account veteran
open MemberTraining
tap "Training"
settle
tap Content/0
look training
tap BackButton
wait MemberTraining
tap "Skill Up"
settle
tap Content/0
look skill
tap BackButton
wait MemberTraining
tap "Limit Break"
settle
tap Content/0
look limit
tap BackButton
wait MemberTraining
look returned
open CardDetail
tap Upgrade
wait CardUpgrade
tap BackButton
tap LimitBreak
wait LimitBreak
tap BackButton
tap RaiseSkill
wait SkillUpgrade
tap BackButton
tap "Extra Training Info"
tap Stack
wait CardStack
tap BackButton
look back
