# A comic and an audio drama, from the option menu.
account veteran
open StockList
tap MenuButton
tap "Comics"
wait ComicTop
look comics
scroll ThumbnailListView down to "No. 1"
tap "No. 1"
expect "No. 1 Indoor Voice"
look page
drag Sheet/Window up 500
drag Sheet/Window up 500
drag Sheet/Window up 500
look end
tap "Close"
tap MenuButton
tap AudioDramaButton
expect "Not owned"
look dramas
tap OwnedOnlyToggle
absent "Not owned"
tap "The Last Ferry"
expect "00:02/"
tap ForwardButton
expect "00:14/"
tap RewindButton
expect "00:04/"
tap PauseButton
expect PauseButton/"Play"
look player
tap PauseButton
drag Handles/Handle right 2000
expect "00:00/"
expect PauseButton/"Play"
tap "Close"
open ComicView
look header
