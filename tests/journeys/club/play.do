# A set list of the own club, played from its editor.
account veteran
open Club
tap "Set lists"
tap ContentRectTransform/0/PlayButton
wait MedleyDifficultySelect
look difficulties
tap DecideButton
wait LiveDeckSelect
tap "Start"
tap "Start live"
finish live
expect Score
look result
