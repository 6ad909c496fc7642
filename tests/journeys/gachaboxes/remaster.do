# Chooses the pickup cards of a gacha, and then reads its odds.
account veteran
open RemasterGachaPickupSelect
disabled Decide
tap "All"
look empty
tap Grid/0
tap Grid/1
tap First/A
tap Recommend
tap Popup/"OK"
enabled Decide
pause 1
look chosen
tap SortTypeButton
look filter
tap Popup/"Close"
tap Decide
pause 2
open RemasterGachaSelectBonusMemberView
pause 1
look members
open RemasterWithoutChoice
pause 1
tap Popup/"Each card"
look without-choice
tap Popup/"Close"
open RemasterDetails
look details
tap Popup/"Each card"
look odds
