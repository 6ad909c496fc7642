account veteran
open NavigationCard
include ../home/notices.steps
tap ToggleButton
pause 2
look gadgets
clock 04-12 8:05 # Ilka's birthday
tap Popup/"Close" # home has loaded again, and gives the day's parcel
include ../home/notices.steps
tap ToggleButton
pause 1
tap ToggleButton
pause 2
look birthday
