# Who has just refused the terms, and has the tutorial before them, can leave the credits.
account new
include skip-intro.steps
tap StartButton
tap Popup/"OK"
wait Popup/Toggle
escape
tap MenuButton
tap CreditButton
tap "Season 1: First Light"
wait StaffCredit
escape
wait Title/StartButton
