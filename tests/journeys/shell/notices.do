# The popups that any screen may show.
open SimplePopup
look question
tap "Cancel"
absent Popup
open GenericPopup
look announcement
open MaintenancePopup
look maintenance
