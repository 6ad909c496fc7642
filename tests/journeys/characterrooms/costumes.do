# Tries costumes on, wears one, and looks at it upright and without the interface.
account veteran
open IlkasCostumes
disabled Confirm
pause 1
look costumes
tap LandScapeView/4/InfoButton
look where
tap Popup/"Cancel"
tap "The Loud Oilskin"
expect Trying on
enabled Confirm
look trying
tap "Show all"
pause 1
look all-costumes
tap BackButton
expect Any changes made will be discarded
look question
tap Popup/"Cancel"
tap Confirm
disabled Confirm
expect Wearing
tap Hide
pause 1
look hidden now
escape
pause 1
tap Turn
pause 1
look upright
tap CharacterSelectButton
expect FullScreenPopup/"Nerys"
look upright-choice
tap CloseButton
tap PortraitView/Hide
pause 1
look standing now
escape
pause 1
escape
pause 1
look back
same account
tap "As in the deck"
tap Confirm
disabled Confirm
