account veteran
open StampCardPopup
expect A Week of Lives
look week
tap "Next"
expect Night Market Rally
absent "Next"
escape
open LastStamp
tap StampGetButton
expect Complete!
tap Popup/"Close"
look complete
escape
absent StampCardPopup
