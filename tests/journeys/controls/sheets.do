# The shared layouts and controls, on sample sheets.
account veteran
open ./Songs.scene
tap List/2
look list-with-details
tap "Favourites"
expect will appear here
look empty-list
open ./Controls.scene
tap RightArrow
tap "What is voltage?"
expect Second page
look controls
open ./SongControls.scene
tap Selector/Hard
look medley
tap ChartViews/Second
tap Selector/Easy
look medley-one-song
open ./Decorations.scene
expect "40 %"
expect "Open the second window"
tap Opener
expect "The second window is open"
expect "Opened later"
drag Volume/Handle right 120
absent "40 %"
look decorations now
pause 3
look later now # the movie plays
