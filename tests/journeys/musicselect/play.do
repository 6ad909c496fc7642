# From the choice of a mode to a song, and back to the same song.
account veteran
open LiveModeSelect
wait EventTopButton
look modes
tap MedleyButton
look medley
tap FriendVisitButton
look friends-medley
back
tap MedleyButton
tap "Close"
tap FreeLiveButton
wait SingleMusicSelect
tap "Slow Boats Home"
tap DifficultySelector/Hard
expect DetailWindow/"Slow Boats Home"
look rows
tap DecideButton
wait LiveDeckSelect
expect "Slow Boats Home"
back
expect DetailWindow/"Slow Boats Home"

# The top difficulty takes a ticket, and lasts a day.
tap DifficultySelector/Vantic
look locked
tap DecideButton
disabled Popup/"Unlock"
tap AgreeCheckbox
look unlock
tap Popup/"Unlock"
expect "Time remaining"
look unlocked
clock +25h
expect "Unlock with a Play Ticket"
