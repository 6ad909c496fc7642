# What home says about songs that were given.
account veteran
open SongFromFriend
look friend
tap User/ProfileView
wait UserProfile
open SongFromFriend
tap Popup/"OK"
open SongFromUnit
look unit
tap Popup/"OK"
open SongFromGame
look game
tap Popup/"OK"
open SongsFromGame
look list
