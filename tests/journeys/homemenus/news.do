account veteran
open Home
expect InformationButton/"1" # two digits, which grow with the features
tap InformationButton
expect Last day: Who Holds the Umbrella?
look list
scroll InformationListPopUp/ScrollRect down to "draw is open"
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
scroll InformationListPopUp/ScrollRect down to "Vote for our next stage"
tap "Vote for our next stage"
wait FlierVotePopup
restart
open Home
absent InformationButton/"13"
tap InformationButton
expect Last day: Who Holds the Umbrella?
scroll InformationListPopUp/ScrollRect down to "Welcome to the harbour"
tap "Welcome to the harbour"
tap "Choose a song"
wait SingleMusicSelect
absent Popup
