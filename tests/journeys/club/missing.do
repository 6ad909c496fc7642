account veteran
open MedleyNotOwnedPopup
look songs
tap "Cancel"
absent Popup
