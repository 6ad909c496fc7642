account veteran
open Home
expect InformationButton/"10"
tap InformationButton
expect Work on the Slipway
look list
tap "draw is open"
expect Shaking the tin does nothing.
look notice
tap Popup/"Close"
tap "Technical Issue"
expect About the fog horn
tap "Content List"
look contents
tap ContentRectTransform/1
tap "See my rating"
wait LiveRating
open Home
tap InformationButton
tap Tab/"Notification"
tap "Vote for our next stage"
wait FlierVotePopup
restart
open Home
absent InformationButton/"10"
tap InformationButton
expect Work on the Slipway
drag View up 400
drag View up 400
settle
tap "Welcome to the harbour"
tap "Choose a song"
wait SingleMusicSelect
absent Popup
