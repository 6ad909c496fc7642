account veteran
open QuietDraw
wait Start
pause 1.5
look start now
tap at 0.5 0.5
pause 1.6
look countdown now
tap at 0.5 0.5
pause 1.9
look next-member now
tap at 0.5 0.5
pause 3.5
look revealed
tap TapToNext
pause 1.8
tap at 0.5 0.5
pause 0.5
look rank-up now
wait CutOut
pause 3.5
tap at 0.5 0.5
# Skipping stops at a new card of ★3.
tap "Skip"
wait Illustration
pause 3.5
look illustration
tap TapToNext
wait GachaResult
look result
