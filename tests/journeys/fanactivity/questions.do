# What is asked when the free attempts of the day are used up, and the news about rankings.
open VadozaderPlayCountShortagePopup
look none
tap "Close"
open VadozaderPlayCountConsumptionPopup
look spend
