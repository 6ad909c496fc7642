# The first login of a day stamps the campaign and the daily bonus, and new members introduce themselves. The second goes
# straight home.
account veteran
include ../title/skip-intro.steps
tap StartButton
tap Popup/"OK"
expect Collection Finished
look campaign-reward
tap Popup/"Close"
expect Tap to continue
look campaign
tap NextButton
expect Received
look daily
tap "Next"
tap AnimationSkipButton # the new members of the latest gachas
expect Play live
pause 2
look home now
restart
include ../title/skip-intro.steps
tap StartButton
expect Play live
absent Received
clock +1d
restart
include enter.steps
tap MenuButton/MenuButton
tap LoginBonusConfirmButton
expect Day 7
tap NextButton
tap Campaigns/ButtonImage
expect Day 7
look second-day
tap "Receive Again"
look receive-again
tap Popup/"Close"
tap NextButton
absent "Day 7"
