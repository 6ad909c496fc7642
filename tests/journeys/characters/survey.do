# Four questions that lead to a member.
account veteran
open CharacterSurvey
wait Survey
pause 1.1
look opening now
expect "ferry"
look question
tap "There will be another."
expect "rehearsal"
tap "A tool for every case"
expect "wrong note"
tap "I ask whether they have eaten."
expect "late"
tap "Something still creaks."
expect "Play together"
look result
tap ButtonProfile
wait CharacterProfile
back
expect "Play together"
pause 1
look returned
tap "Hear their story"
expect "Read Episode"
tap Popup/"Cancel"
tap "Somebody else"
wait CharacterUnitsPopup
look members
tap "Teo"
expect "Four in the morning"
tap "Start over"
tap "OK"
expect "ferry"
tap "I run, and shout to the captain."
tap "A sound that I found on the way"
tap "I turn it into a joke on air."
tap "The night is the best part."
expect "Two o'clock, every night."
tap "Play together"
tap "OK"
pause 3
look reveal now
tap at 0.5 0.5
pause 2
tap at 0.5 0.5
expect "Exit Character Matching"
tap "OK"
wait Home
