# A run begins. The player looks around, then the first card leads to a branch.
account veteran
open SugorokuMapView
dismiss Popup/"Close" or Popup/"Next" until Hand
pause 1
look board
hold MapNode_3
look block
tap Popup/"Close"
tap ShrinkButton
tap BeginLookButton
look map
tap OverallViewButton
look whole-map
back
settle
back
tap Hand/Card1
pause 0.5
tap Hand/Card1
wait ChoiceMessage
pause 0.5
look branch now
tap MapNode_2
pause 5
look moved
