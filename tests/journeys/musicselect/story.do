# The live of a story that was read before plays its movie, and may be skipped.
account veteran
open StorySong
tap MovieModeButtonCover
absent Popup
look story
tap LiveSkipButton
expect skip the Live part
tap Popup/"Cancel"
