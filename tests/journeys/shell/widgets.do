account veteran
open ShellPopupElements
look elements
open NavigationGadgets
pause 1
look gadgets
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
