# All cards, each of which leads to its details.
account veteran
open CardList
look list
tap SortFilterButtonView/SortTypeButton
scroll Popup/Window down to "Tension Reduction Prevention"
tap "Tension Reduction Prevention"
scroll Popup/Window down to "Sympathy+"
look filters
tap "Close"
tap Content/0
wait CardDetail
expect "reduces damage"
look guard
tap BackButton
wait CardList
