# The screen on which parts of the events are tried.
account veteran
open Sandbox
look sandbox
tap CardView/A
settle
look still-card
tap "Characters"
look characters
tap "Close"
tap "Ranking"
wait EventRanking
back
wait Sandbox
tap "Rewards"
wait EventRewards
back
open VoltageCautionPopup
look voltage
