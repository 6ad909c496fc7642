# The player's own club, and what it leads to.
account veteran
open Home
tap Features/ClubButton
look own
tap Features/DjTimeButton
dismiss Popup/"Close" until DJSimulatorDeckSelect
back
wait Club
tap LiveViewButton
pause 0.5
look live now
tap at 0.5 0.5
tap HideUIButton
pause 0.5
look hidden now
tap at 0.5 0.5
settle
tap DeckSelector/NextArrow
settle
look signal
tap DeckSelector/NextArrow
settle
look reef
tap LikeButton
look likes
tap "Users you liked"
look liked
tap "Close"
tap AutoTrainingButton
settle
look training
