account veteran
open PassiveSkillListPopUp
look skills
tap "Close"
open NoPassiveSkills
look none
tap "Close"
