# The map with a goal and a strong opponent.
account veteran
open SugorokuFarMap
dismiss Popup/"Close" or Popup/"Next" until Hand
tap BeginLookButton
tap OverallViewButton
look whole-map
hold MapNode_19
look strong
