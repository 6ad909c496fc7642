# A veteran prepares a move to another device.
account veteran
open Home
dismiss Popup/"Close"
tap MenuButton/MenuButton
tap IssueTransferButton
tap Twitter/RegisterButton
tap Popup/"OK"
expect Please link with X account.
look waiting-for-browser
sign in as oldsalt
expect X account linkage has been completed.
tap Popup/"OK"
expect Linked user name: oldsalt
look providers
tap Twitter/CancelRegisterButton
tap Popup/"OK"
absent Twitter/UserName
tap SignInWithAppleButton
expect Do you want to verify with Apple account?
tap Popup/"OK"
expect Please link with Apple account.
settle
sign in as oldsalt
expect Apple account linkage has been completed.
tap Popup/"OK"

tap "Input Linkage Code"
tap PasswordInput
type lighthouse7
key Enter
look password
tap Popup/"OK"
expect lighthouse7
look code
tap CopyCodeButton
expect Account code and password copied.
tap Popup/"OK"
absent "copied"
tap Popup/"OK"
expect Reissue
look reissue
tap Popup/"Cancel"
absent IssueTransferPopup
escape

open TransferConfirmationPopup
look confirmation
tap Popup/"Cancel"
open NameInputPopup
look name
tap Popup/InputField
key SelectAll
key Backspace
key Enter
tap Popup/"Confirm"
expect outside the character limit
tap Popup/"OK"
type Marit
key Enter
tap Popup/"Confirm"
absent NameInputPopup
open TitleTransit
look transit
