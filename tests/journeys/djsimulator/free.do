# A free set from the live menu: the first song, another pick, the navigation card behind the lock, and leaving too early.
account veteran
open NavigationCard
open LiveModeSelect
tap DjTimeButton
dismiss Popup/"Close" until DJSimulatorDeckSelect
look deck
tap PreLive/Start
wait DJSimulator
pause 2
look songs
tap RandomSelectButton
tap DecideButton
pause 6
look playing now
tap RightDisc/Button
look choice
tap CloseDetailButton
tap Tools/LockModeButton
pause 1
look locked now
hold LockModeCoverAndButton for 2
tap FinishMixButton
look ending
tap "OK"
tap "OK"
look last
tap RestartMixButton
wait FinishMixButton
tap FinishButton
look leaving
tap "OK"
tap "OK"
wait LiveModeSelect
