# From the live mode select through the choice of the members to a run, and to its goal.
account veteran
open LiveModeSelect
tap SugorokuButton
wait SugorokuMapSelect
tap "To the Far Light"
dismiss Popup/"Close" or Popup/"OK" until SugorokuMainDeckEdit
tap Members/A/FrameButton
tap ListView/2
tap DecideButton
tap Members/B/FrameButton
tap ListView/1
tap DecideButton
tap Members/C/FrameButton
tap ListView/5
tap DecideButton
tap Members/D/FrameButton
tap ListView/7
tap DecideButton
look members
tap NextButton
wait SugorokuSupportDeckEdit
tap NextButton
tap Popup/"OK"
tap Popup/"OK"
dismiss Popup/"Close" or Popup/"Next" until Hand
look begin
open SugorokuGoalAhead
wait SugorokuMapView
enabled Hand/Card1
look ahead
tap Hand/Card1
pause 0.5
tap Hand/Card1
wait GoalAnimation
dismiss Popup/"Close" until Popup/"OK"
look end
tap Popup/"OK"
wait SugorokuMapSelect
absent "Run under way"
