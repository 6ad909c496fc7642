account veteran
open CardDetailPopup
look premium
tap "Switch picture"
look still
tap "Check how to get"
expect Available now
look how-to-get
