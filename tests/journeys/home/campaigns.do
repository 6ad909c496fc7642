# The login campaign of an event, and one whose board changes halfway.
account veteran
clock event raid
include ../title/skip-intro.steps
tap StartButton
tap Popup/"OK"
expect Collection Finished
tap Popup/"Close"
expect Tap to continue
look event
clock event slot
restart
include enter.steps
clock +1d
restart
include enter.steps
clock +1d
restart
include enter.steps
clock +1d
restart
include ../title/skip-intro.steps
tap StartButton
expect Collection Finished
tap Popup/"Close"
expect Tap to continue
look fourth-day
tap NextButton
pause 1
look turn
tap NextButton
expect Received
