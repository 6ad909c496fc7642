# The news also lead to the other set lists.
account veteran
open Home
tap InformationButton
tap "Content List"
scroll InformationListPopUp/ScrollRect down to ContentRectTransform/4
tap ContentRectTransform/4
look news
tap "Everybody Off"
wait DJSimulatorDeckSelect
dismiss Popup/"Close" until SetlistView/"Everybody Off"
look deck
