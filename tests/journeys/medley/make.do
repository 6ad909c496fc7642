# A medley of four songs: its places, its mixes and its difficulties, up to the song.
account veteran
open LiveModeSelect
tap MedleyButton
tap "Make your own medley"
wait MedleyMusicSelect
disabled DecideButton
look empty
tap Places/A
tap RandomSelectButton
tap Places/B
look half
tap Mixes/AB
expect Checking The Mix
pause 3
look mix now
tap "Close"
pause 1
tap AutoSwapButton
pause 1
look automatic
tap Popup/"OK"
look full
tap Mixes/BC
expect Checking The Mix
tap Popup/"Close"
tap Mixes/CD
expect Checking The Mix
tap Popup/"Close"
tap SwapButton
tap Places/A
tap Places/D
tap "Done swapping"
look swapped
tap DecideButton
wait MedleyDifficultySelect
look difficulty
tap DecideButton
wait LiveDeckSelect
look deck
tap PreLive/Start
tap PreLiveOptionView/OkButton
wait SingleLive
pause 8
look song now
finish live
wait LiveResultScoreGauge
