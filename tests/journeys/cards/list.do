# All cards, each of which leads to its details.
account veteran
open CardList
look list
tap Content/1
wait CardDetail
tap BackButton
wait CardList
