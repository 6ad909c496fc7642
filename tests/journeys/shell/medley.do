account veteran
open MedleyDeck
look deck
open MedleyEventSpecificSelectPopup
look setlists
tap "Last Ferry"
absent "Last Ferry"
