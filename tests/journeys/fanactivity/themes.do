# The themes: each banner with its own ranking and buttons, and a vote for a candidate.
account veteran
open Home
tap VadozaderThemeCarousel/Cells
look theme
tap "How it works"
look explanation
tap Popup/"Close"
tap "Vote"
tap SelectionGridList/"Dario"
look candidates
tap "Next"
look tickets
tap UseItemSelectView/Plus
tap "Voting"
look check
tap "OK"
tap "OK"
drag ThemeCarousel left 700
settle
look next
drag ThemeCarousel right 700
drag ThemeCarousel right 700
settle
look counting
tap "All themes"
tap CloseButton
tap "Supporters"
