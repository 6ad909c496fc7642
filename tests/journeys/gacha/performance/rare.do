account veteran
open RareDraw
wait StartSpecial
pause 2.6
look start now
wait Shutdown
pause 2.5
look out now
pause 1.1
look last-lamp now
# The first card comes without a silhouette.
wait Lanterns
pause 1.2
look unit now
wait Rare
pause 0.9
look burst now
pause 3
look card
