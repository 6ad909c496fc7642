# The title's help works on a device that has never logged in.
include skip-intro.steps
tap MenuButton
tap LicenseButton
expect All rights reserved.
look licence
tap Popup/"Close"
absent LongTextPopup
tap RecoveryRequestButton
wait RecoveryRequestPopup
escape
absent RecoveryRequestPopup
tap ContactButton
wait HelpPopup
look help
escape
absent HelpPopup
tap MenuButton
tap CreditButton
look credits
