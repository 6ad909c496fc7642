# Each edit is saved at once, and the next live uses it.
account veteran
open Home
tap "Cards"
tap "Decks"
wait DeckEdit
look deck
tap DeckView/DetailButton
look power
back
absent DetailWindow
tap "Recommend"
look recommend
tap "Tidewire"
tap Powers/Heart
tap "OK"
absent Popup
look recommended
tap "Swap"
tap Main/A/Icon
look swap
tap Main/D/Icon
settle
tap "Done"
tap "Move DJ"
settle
look swapped
tap RightMoveArrow
tap DeckName
key SelectAll
type Night shift
key Enter
tap Main/B/Sign
look card
tap ListView/Content/0
look replacement
tap "Change"
wait DeckEdit
expect "Night shift"
look one
tap "Reset"
look reset
tap Popup/"OK"
absent Popup
look empty
open LiveDeckSelect
look live
