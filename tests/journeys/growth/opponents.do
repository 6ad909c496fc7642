# The outcomes that no other journey reaches, and the last opponent.
account veteran
clock event growth
open GrowthLoss
pause 4
look lost now
open GrowthLastWin
pause 3
look won now
open GrowthOpponent
look last
open EventGrowthMap
pause 1
disabled DebugPanel/"Battle"
tap DebugPanel/DebugBlockInfoInputField
type 3
key Enter
tap DebugPanel/"Battle"
wait EventGrowthMusicSelect
