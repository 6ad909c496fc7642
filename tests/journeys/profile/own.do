account veteran
open Home
tap MenuButton/MenuButton
tap ProfileButton
wait UserProfile
expect Old Salt's Profile
look about
tap NameInput
key SelectAll
type Harbour Cat
key Enter
expect Harbour Cat's Profile
tap CommentInput
key SelectAll
type Sleeps on the warm amplifier.
key Enter
expect Sleeps on the warm amplifier.
tap ChangeHonorButton
wait Honor
back
wait UserProfile
tap Panel/About/Ways/"Club"
wait Club
back
wait UserProfile
tap MusicShopButton
wait MusicShop
back
wait UserProfile
tap "Members"
wait FavoriteCardSelect
back
wait UserProfile
tap IdCopyButton
expect Copied
tap Popup/"OK"
tap RankDetailButton
expect Friend Limit
look ranks
tap Popup/"Close"
tap ProfileOptionButton
expect Main Unit Total Power
look privacy
tap ConfigToggleBase/Toggle#2
tap Popup/"Close"
tap NextArrow
tap ShowFullComboDetailButton
expect Number of cleared songs
look clears
tap Popup/"Close"
tap HighestScoreMusicInfoButton
look rated-songs
tap Popup/"Close"
tap RatingInfoButton
expect The average of the top 20
tap Popup/"Close"
look records
tap NextArrow
disabled NextArrow
expect Power of the cards
look deck
tap PrevArrow
tap PrevArrow
disabled PrevArrow
restart
open UserProfile
expect Harbour Cat's Profile
expect Sleeps on the warm amplifier.
