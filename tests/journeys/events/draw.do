# A draw with two new lines, stage by stage. Each tap ends one of them.
account veteran
open BingoDraw
wait BingoCardPanel
pause 0.8
look hidden now
pause 0.5
look balls now
pause 0.9
look lines now
pause 2
look reach-squares now
pause 1.4
look reach now
wait BingoAcquiredRewardsPopup
look won
tap Popup/"Close"
look end

# The result of a song that has drawn many balls, for a player who returns to it.
open MissionTop
open BingoBalls
wait BingoBallContainer/NumberText
look many-balls
