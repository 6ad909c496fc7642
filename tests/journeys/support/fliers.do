# Sharing a flier, the archive and the viewer; then a vote from its start to its end.
account veteran
open Home
tap Home/FlierButton
pause 1.4
look board
tap "Share"
expect "Thank you for sharing"
look reward
tap "Close"
tap "Share again"
expect "/shared/2"
absent "Thank you for sharing"
tap "Archive"
look archive
tap ArchivePart/LandscapeImage
pause 1
look viewer
tap at 0.5 0.5
absent FullscreenDisplay
tap ArchivePart/PortraitImage
pause 1
back
absent FullscreenDisplay
expect "Back"
back
open FlierVotePopup
look vote
tap "Share and vote"
tap "OK"
tap "Close"
expect "1,285"
disabled Slot2/SharedButton
look voted
back
clock +4d
open FlierVotePopup
expect "Result announcement!"
look results
back
clock +1d
open FlierVotePopup
expect "Share and vote" # the next ballot
look secret
