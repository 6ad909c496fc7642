# From the choice of a deck to what a day of practice brings.
account veteran
open AutoTraining
look decks
tap RightMoveArrow
tap LeftMoveArrow
tap "Start practice"
settle
open AutoTraining
look early
tap "Cancel"
clock +3h
open AutoTraining
look running
tap "Show cards"
look cards
tap "Back"
tap "Cancel"
clock +22h
open AutoTraining
look result
tap "Train others"
tap "Cancel"
tap "Train again"
settle
open AutoTraining
look again
