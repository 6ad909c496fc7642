# The player's own song shop: wishes, previews, and a purchase that leads on to the song.
account veteran
open MusicShop
look covers
tap PreviewButton
tap PreviewStopButton
absent PreviewStopButton
tap WishlistButton#1
tap "Game"
tap WishlistButton
tap "Instrumental"
tap WishlistButton
expect "reached the upper limit"
tap Popup/"OK"
tap "Wish list only"
look wishes
tap "Wish list only"
tap "Not obtained only"
look new-songs
tap "Not obtained only"
tap "Cover"
tap "Fast Boats Home"
look detail
tap Popup/"Check Extras"
expect "Rehearsal Note"
tap Popup/"Close"
tap Popup/"Purchase"
look question
tap Popup/"Yes"
expect "Purchase confirmed!"
look bought
tap Popup/"Close"
tap DetailButton
look medals
tap DetailButton
tap "Base Song"
look base-songs
tap "Special Sale"
tap "One, Two, Midnight"
tap Popup/"Purchase"
tap Popup/"Yes"
look diamonds
tap Popup/"Cancel"
tap Popup/"Close"
tap "Game"
tap "Rosin and Sparks: Bonus Stage"
tap Popup/"Purchase"
tap Popup/"Yes"
tap Popup/"Live"
wait SingleMusicSelect
expect "Bonus Stage"
