account veteran
open ShellPopupElements
look elements
open StampPicker
tap OpenButton
look stamps
tap CellBase#2
absent "History"
tap OpenButton
tap "Rare"
look no-stamps
tap "History"
absent "No History."
