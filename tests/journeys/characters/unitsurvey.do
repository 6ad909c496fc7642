# The choice of the first unit.
account veteran
open UnitSurvey
wait Survey
expect "two in the morning"
tap "It is finally quiet."
expect "sound to keep"
look two
tap "One far-off horn, in fog"
expect "breaks"
tap "I take the back off."
expect "ferry"
tap "Over the engine, listening"
expect "song has ended"
tap "A hum that follows you home"
expect "Go with them"
look unit
tap RightButton
expect "Lanterns"
tap LeftButton
expect "Tidewire"
tap RightButton
expect "Lanterns"
tap "Go with them"
look decision
