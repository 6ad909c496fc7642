# Nobody beats this opponent, whose scores are not shown.
account veteran
clock event rave
open LostRaveBattle
wait RaveResult
tap RaveResult/SkipButton
pause 0.5
look breakdown now unfinished
wait RaveAllResultScore within 60
tap SkipAnimationButton
dismiss Popup/"OK" or Popup/"Close" until BackButton
pause 2
look results
tap BackButton
wait EventTop
