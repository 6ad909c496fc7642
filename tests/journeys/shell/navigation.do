account veteran
open NavigationCard
include ../home/notices.steps
tap ToggleButton
pause 2
look gadgets
clock 04-12 8:05 # Ilka's birthday
wait Popup # home has loaded again, brings the day's gifts, and takes the player to the café
dismiss Popup/"Close" or Popup/"OK" until Map
back
wait Home/UnitButton
include ../home/notices.steps
tap ToggleButton
pause 1
tap ToggleButton
pause 2
look birthday
