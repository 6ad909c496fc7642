# A set list, from the news: the deck, the first songs, the desk with its settings, and the result of a whole set.
account veteran
open Home
tap InformationButton
tap "Content List"
scroll InformationListPopUp/ScrollRect down to ContentRectTransform/4
pause 2
look news
tap ContentRectTransform/4
tap "To the decks"
wait DJSimulatorDeckSelect
dismiss Popup/"Close"
look deck
tap SetlistView/ConfirmButton
look songs
tap "Close"
tap PreLive/Start
wait DJSimulator
pause 12
look playing now
tap Tools/Cutin
wait Cutins/Second # the answer
pause 1
look cutin now
tap Tools/OptionButton
look options
tap "Cut-ins in front of the decks"
tap "OK"
tap SwapButton
look spare now
tap Buttons/A
tap Spare/Sounds/"Up the Stairs"
tap Spare/Done
tap StampSelectWindow/OpenButton
pause 1
look stamps now
tap StampSelectWindow/CellBase
pause 1
look stamp now
tap Tools/LockModeButton
pause 1
look locked now
hold LockModeCoverAndButton for 2
pause 40
look mix now
wait LiveResultExp within 300
look result
