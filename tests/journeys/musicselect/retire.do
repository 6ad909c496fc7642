# A live that the player leaves returns to its song.
account veteran
open SingleMusicSelect
tap "Slow Boats Home"
tap DecideButton
tap PreLive/Start
tap PreLiveOptionView/OkButton
wait SingleLive
pause 12
escape
tap "Retire"
tap Popup/"OK"
wait SingleMusicSelect
expect DetailWindow/"Slow Boats Home"
