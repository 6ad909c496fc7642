account veteran
open CardDetailPopup
pause 2
look premium
tap "Switch picture"
look still
tap "Check how to get"
expect Available now
look how-to-get
tap "To Gacha"
wait GachaTop
absent "Check how to get"

open EventCardList
look list
tap "Same Style"
tap SortFilterButtonView/SortTypeButton
tap "Total Power"
back
tap SortDirectionButton
expect SortTypeButton/"Total Power"
look sorted
