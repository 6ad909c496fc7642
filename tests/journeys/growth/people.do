# Whoever stands on the way tells a story, and turns blocks green.
account veteran
clock event growth
open GrowthBeforeCharacter
wait EventGrowthMap
pause 1
tap ActionCardView/A
pause 0.5
look somebody
tap ActionCardView/A
wait ADV
pause 3
look story now
tap at 0.5 0.8 times 12
settle
look changed
open GrowthMoreTraining
wait EventGrowthMap
pause 1
look training
