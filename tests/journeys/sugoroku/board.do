# A run begins: the first card leads to a branch.
account veteran
open SugorokuMapView
dismiss Popup/"Close" or Popup/"Next" until Hand
pause 1
look board
tap Hand/Card1
pause 0.5
tap Hand/Card1
wait ChoiceMark
pause 0.5
look branch now
tap MapNode_2
pause 5
look moved
