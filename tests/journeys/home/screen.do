account veteran
open Home
pause 12
absent Message
tap Figure
pause 2
look answer now
hold Figure
wait CharacterTop
back
wait Home
tap ToggleButton
look card
tap HideUIButton
absent UnitButton
absent "Play live"
tap at 0.5 0.5
expect Play live
back
expect Return to title?
tap "Cancel"
restart
open Home
absent Figure
tap ToggleButton
wait Figure
