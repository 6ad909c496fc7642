# On a birthday, home leads to the café once. The talk there ends with the player back in town.
account veteran
clock 11-03 12:00
open Home
wait Map
expect "Birthday Café"
pause 4
look cafe now
tap AreaMapButton
wait Symbol61/Button
look area
tap Symbol61/Button
tap Character1/Button
wait FinishIcon
look talk now
tap Menu/OpenButton
tap SkipButton
tap "Close"
expect "Lanterns"
pause 4
back
wait Home/UnitButton
tap StoryButton
tap Stories/Town
wait Map
back
back
wait Home/UnitButton
pause 3
absent Map
