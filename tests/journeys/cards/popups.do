account veteran
open PassiveSkillListPopUp
look skills
scroll Popup/Window down to "Sympathy+"
look more-skills
tap "Close"
open NoPassiveSkills
look none
tap "Close"
