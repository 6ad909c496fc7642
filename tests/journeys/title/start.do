# A new player starts the game, and is known again after a restart.
account new
pause 0.8
look splash now
wait OpeningMovie/SkipButton
pause 1.5
look movie now
tap OpeningMovie/SkipButton
expect Tap to start
look title
tap StartButton
tap Popup/"OK"
expect Downloading
pause 0.5
look download now
expect Before you come aboard
disabled Popup/"Agree"
look terms
tap Popup/"Cancel"
enabled StartButton
tap StartButton
tap Popup/Toggle
tap Popup/"Agree"
expect What should we call you?

# In a week the title features a card.
restart
clock +8d
include skip-intro.steps
expect Player ID:000000001
pause 1
look featured-card
tap StartButton
expect What should we call you?
