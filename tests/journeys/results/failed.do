# A failed live earns nothing. The player tries again, and then returns to the song.
account veteran
open SingleMusicSelect
tap "Slow Boats Home"
tap DecideButton
tap PreLive/Start
tap PreLiveOptionView/OkButton
finish live miss
wait LiveResultScoreGauge
tap "Next"
expect Not cleared
look score
tap "Next"
tap SkipSettingToggle
look again
tap "Play again"
tap PreLive/Start
tap PreLiveOptionView/OkButton
finish live miss
wait LiveResultScoreGauge
tap "Next"
expect Song Selection
look leave
tap "Song Selection"
wait SingleMusicSelect
expect Slow Boats Home
