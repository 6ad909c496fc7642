account veteran
open DeckEdit
tap "Edit all cards"
look bulk
tap Deck/Main/B/Icon
tap Support/E/Icon
look removed
tap CardListView/Content/3
tap Deck/DetailButton
look power
back
absent DetailWindow
tap Deck/Tools/SwapButton
tap Deck/Main/A/Icon
look swap
tap Deck/Main/D/Icon
settle
tap "Done"
tap Deck/RecommendButton
tap "Cancel"
tap BackButton
look leave
tap Popup/"Cancel"
tap "Save"
look saved
tap Popup/"OK"
wait DeckEdit
look deck
