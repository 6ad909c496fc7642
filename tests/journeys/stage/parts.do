# What only events and rooms show.
account veteran
open Home
open BattleStart
expect "VS"
pause 2.2
look battle now
open Home
open AllStarStart
pause 1.2
look allstars now
open Home
open TowerCutin
pause 0.5
look cutin now
open RoomScores
pause 2
look scores
open TowerBonuses
look bonuses
open SkillComparison
look skills
