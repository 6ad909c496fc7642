# Reading and searching the help, and the ways from there to support.
account veteran
open Home
tap MenuButton/MenuButton
tap "Help"
tap "Voltage"
expect "every half hour"
look entry
tap KeywordField
type ＣＯＭＢＯ
tap KeywordSearchButton
expect "Judgments and combo"
absent "Inquiry"
look search
tap KeywordField
key SelectAll
type zeppelin
tap KeywordSearchButton
expect "No help entry"
tap KeywordField
key SelectAll
key Backspace
tap KeywordSearchButton
tap "Your account"
pause 1
tap "Inquiry"
look inquiry
tap "Request recovery"
disabled "Contact Us"
look recovery
tap "Cancel"
tap ContactButton
expect "In-Game Notifications"
absent HelpPopup
