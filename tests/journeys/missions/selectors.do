# The selectors for groups of missions and their steps, on a sample sheet.
account veteran
open ./Selectors.scene
expect "Master the song of the day"
look limited
tap Steps/"Last bell"
look last-step
tap Groups/A
tap Steps/RightArrow
tap Steps/"A deck of my own"
look next-steps
tap DownArrow
tap Groups/A
look more-groups
