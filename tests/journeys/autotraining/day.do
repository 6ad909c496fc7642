# From the choice of a deck to what a day of practice brings.
account veteran
open Home
open AutoTraining
look decks
tap RightMoveArrow
tap LeftMoveArrow
tap "Start practice"
absent AutoTrainingDeckSelect
open AutoTraining
look early
tap "Cancel"
absent AutoTrainingInterruptionConfirm
clock +3h
open AutoTraining
look running
tap "Show cards"
look cards
tap "Back"
tap "Cancel"
absent AutoTrainingInterruptionConfirm
clock +22h
tap Popup/"OK" # home has loaded again, and gives a song
open AutoTraining
enabled ResultOkButton
look level
dismiss Popup/"Close"
tap ResultOkButton
tap "Skip"
enabled ResultOkButton
look next_level
dismiss ResultOkButton until Popup
look rewards
dismiss Popup/"Close" until AutoTrainingResult/CancelButton
look result
tap "Train others"
settle
tap AutoTrainingDeckSelect/CancelButton
absent AutoTrainingDeckSelect
tap "Train again"
absent AutoTrainingResult
open AutoTraining
look again
