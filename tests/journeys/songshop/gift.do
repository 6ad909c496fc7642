# Another user's shop, where a song becomes a gift with a stamp.
account veteran
open FriendMusicShop
look shop
tap "Saltwater Signal, Kitchen Take"
look detail
tap Popup/"Send Gift"
look question
tap StampPlace/OpenButton
escape
tap StampPlace/OpenButton
look stamps
tap StampSelect/CellBase
look with-stamp
tap Popup/"Yes"
expect "Sending Gift"
pause 0.9
look sending now
expect "The gift has been sent to"
look sent
tap Popup/"OK"
look owned
open MusicShop
tap "Fast Boats Home"
tap Popup/"Send Gift"
look friends
tap Popup/"Confirm"
look friend-question
tap Popup/"Yes"
expect "The gift has been sent to"
tap Popup/"OK"
