# Everything that is placed is saved, and stands behind the next live.
account veteran
open Home
tap "Club"
wait Club
tap "Customize"
wait ClubCustomize
look screen
tap ItemList/1
look placed
tap Categories/Cells/CellBase#2
tap "Left Turntable"
pause 0.5
look disc
tap "Ceiling"
tap "Ornament"
tap "Mirror Moons" # which catch the light in turn
tap HideUIButton
pause 2.8
look hidden now
tap at 0.5 0.5
settle
tap "Recommend"
look suggest
tap "Tidewire"
tap Popup/"OK"
absent Popup
look suggested
tap "Effects"
look items
tap Popup/"Effects"
look effects
tap Popup/"Close"
tap SortFilterButton
look filter
tap SearchField
type lamp
key Enter
tap Popup/"Close"
look found
tap SortFilterButton
tap ResetSearchButton
tap Popup/"Close"
tap LayoutButton
look layouts
tap ShowEffectButton
look layout-effects
tap Popup/"Close"
tap SetVisualDeckButton#2
look other-layout
tap Popup/"Close"
tap LiveViewButton
pause 0.5
look live
tap at 0.5 0.5
settle
tap "Places"
settle
tap "Reset"
look clear
tap Popup/"Cancel"
tap "Try out"
wait ClubCustomizeBulk
look try
tap ItemList/1
tap BackButton
look leave
tap Popup/"OK"
wait ClubCustomize
