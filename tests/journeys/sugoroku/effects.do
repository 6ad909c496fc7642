account veteran
open SugorokuMapView
dismiss Popup/"Close" or Popup/"Next" until Hand
open SugorokuGrowth
wait Growth
pause 0.6
look growth now
open SugorokuBonus
wait Bonus
pause 0.8
look bonus now
open SugorokuTreasure
wait LuxuryTreasure
pause 1.2
look box now
expect Claimed rewards!
look treasure
tap Popup/"Close"
open SugorokuQuestion
wait QuestionCloud
pause 0.8
look cloud now
pause 1.5
look answer now
open SugorokuBus
wait WarpTimeline
pause 1.4
look bus-comes now
pause 2.2
look bus now
tap SkipButton
open SugorokuGoal
wait GoalAnimation
pause 1
look goal now
open SugorokuPoints
pause 1
look points
open SugorokuBonuses
look bonuses
