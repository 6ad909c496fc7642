account veteran
open SkillUpgrade
tap "Recommend"
look preview
tap "Skill Up"
tap "OK"
tap "Skip"
pause 1
look result
dismiss Popup/"Close"
tap ResultOkButton
tap Popup/"OK"
