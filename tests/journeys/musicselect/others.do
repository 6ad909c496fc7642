# What only other features lead to.
account veteran
open FixedSongs
look fixed-songs
open LiveModeSelectCautionPopup
look caution
tap "No"
expect "Make your own medley"
tap "Close"
absent LiveModeSelectMedleyPopup
open TutorialLiveModePopup
tap SimpleMode
disabled SimpleMode
look play-mode
tap ManualMode
disabled ManualMode
