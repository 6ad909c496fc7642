account veteran
open ElevenCards
dismiss "Close" until "Campaign Information"
pause 3
look offer
tap "Close"
look eleven
tap ShareButton
expect Thank you for joining our campaign!
look thanks
tap "OK"
absent ShareCampaignObject
