# The player changes a member in the middle of a run, which costs an item.
account veteran
open SugorokuMapView
dismiss Popup/"Close" or Popup/"Next" until Hand
tap DeckEditButton
look question
tap Popup/"OK"
wait SugorokuMainDeckEdit
look members
back
look leave
tap Popup/"Cancel"
tap NextButton
wait SugorokuSupportDeckEdit
tap NextButton
look unchanged
tap Popup/"Cancel"
tap Members/A
wait SugorokuSupportMemberSelect
tap DecideButton
wait SugorokuSupportDeckEdit
tap NextButton
tap Popup/"OK"
look price
tap Popup/"OK"
expect ×299
look changed
