# A visit to a made-up player's club.
account veteran
open Club
tap Features/VisitButton
look question
tap RandomVisitButton
look visited
tap Owner/NameText
wait UserProfile
back
wait OtherClubView
tap "Give a song"
wait MusicShop
back
wait OtherClubView
tap Features/ItemListButton
look items
tap Popup/"Close"
tap Owner/LikeButton
settle
look liked
tap Features/OwnLikeListButton
look likes
tap LikeListPopUp/NameText
wait UserProfile
back
wait OtherClubView
tap Features/GuestBookButton
look book
tap BackButton/Button
settle
look returned
open Club
tap Features/VisitButton
tap FriendVisitButton
look friends
tap SelectButton
wait OtherClubView
