# Each edit is saved at once, and the next live uses it.
account veteran
open DeckEdit
look deck
tap DeckView/DetailButton
look power
tap DeckView/DetailButton
tap "Recommend cards"
look recommend
tap "Tidewire"
tap Powers/Heart
tap "OK"
absent Popup
look recommended
tap "Swap"
tap Main/A
look swap
tap Main/B
pause 1
tap "Done"
tap "Move DJ"
tap Main/C
look card
tap ListView/Cell#1
look replacement
tap "Change"
wait DeckEdit
tap RightMoveArrow
tap DeckName
key SelectAll
type Night shift
key Enter
tap "Reset"
look reset
tap Popup/"OK"
absent Popup
look empty
tap LeftMoveArrow
open LiveDeckSelect
look live
