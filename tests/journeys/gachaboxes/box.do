# From the market to the ferry's boxes: puts a reward into one, draws from it, and looks at what is left.
account veteran
open Map
tap AreaMapButton
tap Symbol2/Button
expect "Night Market"
settle
tap Mob25/TransitBalloon
wait BoxGacha
disabled Contents
look empty
tap Choose
disabled "Select"
look choose
tap "Tuning Fork"
hold Popup/CardIcon # leads to the card, and chooses nothing
wait CardDetail
back
wait BoxGacha
tap Choose
tap "Tuning Fork"
tap Popup/"Select"
tap Popup/"OK"
enabled Contents
pause 1
look box
tap Contents
look contents
tap Popup/"Close"
tap Ten
expect left: 14
look drawn
tap Popup/"Close"
look result
tap Again
tap Popup/"Close"
back
expect Left in the box
look later
