# The player edits the set lists of the own club.
account veteran
open Club
tap "Set lists"
look list
tap "Swap"
look swap
tap SwapCellCoverButton#1
tap SwapCellCoverButton#2
settle
tap "Done"
look swapped
tap EditButton#1
wait DJBoothMedleyEdit
look songs
tap Places/B/DeleteButton
look empty
tap Places/B
look filled
tap AutoSwapButton
look mix
tap Popup/"OK"
tap DecideButton
wait Club
