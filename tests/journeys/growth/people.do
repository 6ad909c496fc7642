# Whoever stands on the way tells a story, and changes the blocks ahead.
account veteran
clock event growth
open GrowthBeforeCharacter
wait EventGrowthMap
pause 1
tap ActionCardView/A
pause 0.5
look somebody
tap ActionCardView/A
pause 5
look story now
