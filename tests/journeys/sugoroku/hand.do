# The hand, the items and the settings.
account veteran
open SugorokuMapView
dismiss Popup/"Close" or Popup/"Next" until Hand
tap Hand/Card2
pause 0.5
look picked
tap Tools/AchievementButton
wait MissionTop
back
wait SugorokuMapView
enabled Hand/Card1
tap "New hand"
look new-hand
tap Popup/"Cancel"
tap ItemButton
look items
tap ItemListView/"Use"
look question
tap Popup/"OK"
pause 0.75
look exchange now
enabled ItemButton
tap OptionButton
look settings
tap "How to play"
pause 5
look movie now
tap Popup/"Close"
tap Play/B
back # saves and closes
absent "Save and Close"
drag Hand/Card1 up 200
look flick now
wait ChoiceMessage
pause 0.5
tap MapNode_2
pause 6
