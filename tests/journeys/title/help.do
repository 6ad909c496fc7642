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
tap "Your account"
pause 1
tap "Inquiry"
tap ContactButton
expect "In-Game Notifications"
tap "Typical FAQ"
expect "voltage"
escape
absent SupportPopup
tap MenuButton
tap CreditButton
look credits
