# Editing, reporting and searching by a song's tags.
account veteran
open SingleMusicSelect
tap "Slow Boats Home"
tap TagViewContainer/OpenButton
expect TagViewContainer/"Laid-back"
look tags
tap TagViewContainer/EditButton
look public
tap Popup/"Don't show this again"
tap Popup/"Close"
tap TagViewContainer/Second
disabled Popup/"OK"
tap TagEditPopup/InputField
type <b>Dusk
key Enter
look edit
tap Popup/"OK"
expect TagViewContainer/"<b>Dusk"
hold TagViewContainer/Second
expect "You cannot report tags you set yourself."
tap Popup/"OK"
tap TagViewContainer/EditButton
tap TagViewContainer/First
tap Popup/"Cancel"
tap TagViewContainer/CancelButton

# The back key sends nothing, so the tag can still be reported.
hold TagViewContainer/First
disabled Popup/"Send"
tap "Violent content"
look report
back
absent MusicTagReportPopup
hold TagViewContainer/First
tap Reasons/"Other"
tap Popup/"Send"
tap MusicTagReportOtherPopup/InputField
type Not for me
key Enter
look reason
tap Popup/"Send"
hold TagViewContainer/First
expect "already been reported"
tap Popup/"OK"
tap TagViewContainer/Second
absent ViewArea/"Saltwater Signal"
