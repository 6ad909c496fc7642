account veteran
open Home
open SupportMemberUnlockPopup
look support
tap "Close"
