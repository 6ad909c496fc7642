# A whole run: back on the map after two battles, and the end of the run after the last one.
account veteran
clock event growth
include fight.steps
tap "To Map"
wait EventGrowthMap
pause 1
look beaten
tap ViewMapButton
pause 0.5
look way
tap Popup/"Close"
enabled ActionCardView/A
include fight.steps
tap "To Map"
wait EventGrowthMap
pause 1
look second
include fight.steps
look end
absent "To Map"
tap LiveResultCommon/"Home"
wait Home
