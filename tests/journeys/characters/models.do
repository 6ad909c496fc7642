account veteran
open StreetModels
wait Everyone
pause 0.3
look street now
pause 1
look street-at-rest now
open FilteredStageModels
wait Everyone
pause 1.3
look stage-filters now
open SmallFigures
look small-figures
