account veteran
open ElevenCards
dismiss "Close" until "Campaign Information"
pause 3
look offer
tap "Close"
look eleven
