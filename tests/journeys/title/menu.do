# The title's buttons, and the end of an account.
account veteran
include enter.steps
wait Home
restart
include skip-intro.steps
tap DeleteAssetsButton
look clear-cache
tap Popup/"OK"
tap MovieButton
expect Play opening movie?
tap Popup/"Cancel"
escape
expect Close app?
tap Popup/"Cancel"

tap MenuButton
look menu
tap TransferButton
look transfer-providers
tap "Input Linkage Code"
tap TransferCodeInput
type ABCD-EFGH2345JKLMN
expect ABCDEFGH2345JKLM
absent "JKLMN"
tap PasswordInput
type seven77
disabled Popup/"OK"
type 8
key Enter
enabled Popup/"OK"
look transfer-code
tap Popup/"Cancel"

tap DeleteUserAccountButton
look delete-account
tap Popup/"OK"
expect Perform deletion.
tap Popup/"OK"
expect Account deleted.
tap Popup/"OK"
include enter.steps
wait Home
restart
include skip-intro.steps
expect Player ID:000000002
