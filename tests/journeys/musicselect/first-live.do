# A new player learns the keys before the first live, and only then.
open SingleMusicSelect
tap "Slow Boats Home"
tap DecideButton
wait TipsPopUp
drag TipsPopUp left 700
look keys
