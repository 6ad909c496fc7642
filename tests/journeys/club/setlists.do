# The player edits the set lists of the own club.
account veteran
open Home
tap Features/ClubButton
wait Club
tap "Set lists"
look list
tap "Swap"
look swap
tap ContentRectTransform/0/SwapCellCoverButton
look marked
tap ContentRectTransform/1/SwapCellCoverButton
settle
tap "Done"
look swapped
tap ContentRectTransform/0/EditButton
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
look returned
tap "Close"
tap "Set lists"
tap ContentRectTransform/0/ShareButton
settle
look share
