# The small popups that features open.
account veteran
open ServerPopup
look server
tap "Later"
open LongTextPopup
expect "Play by hand"
look document
tap "Close"
open ConditionDetailPopup
look conditions
tap "Close"
open ConvertedRewardsPopup
look converted
tap HelpButton
expect "Things given twice"
back
absent LongTextPopup
back
open UseItemSelectPopUp
disabled "Restore"
tap Plus
look items
tap "Restore"
tap "OK"
absent UseItemSelectPopUp
open WebViewPopup
look browser
tap "Open the page again"
back
open TutorialTextPopup
expect "How was the Live?"
look instruction
tap "OK"
absent "How was the Live?"
open WaitingProcessPopup
look waiting
