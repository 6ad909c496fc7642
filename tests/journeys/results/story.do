# The deck's members talk on the way home, in the clothes of their cards.
account veteran
open ResultBeforeStory
tap Buttons/Home
wait FinishIcon
tap at 0.5 0.9
expect Was that me
wait FinishIcon
tap at 0.5 0.9
expect A flat
wait FinishIcon
look note
tap at 0.5 0.9
expect four
wait FinishIcon
look beats
tap at 0.5 0.9
expect wood
wait FinishIcon
tap at 0.5 0.9
expect Diamonds x50
look reward
tap "Close"
wait Home
