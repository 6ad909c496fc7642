# A visit to a made-up player's club.
account veteran
open Club
tap Features/VisitButton
look question
tap RandomVisitButton
look visited
tap Owner/LikeButton
settle
look liked
tap Features/OwnLikeListButton
look likes
tap "Close"
tap Features/GuestBookButton
look book
tap BackButton/Button
settle
look returned
