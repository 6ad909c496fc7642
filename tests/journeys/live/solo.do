# From the deck through a song and its pause to the result.
account veteran
open LiveDeckSelect
look deck
tap VoltageButton
look voltage
drag VoltageSlider/Slider right 300
look more-voltage
drag VoltageSlider/Slider left 600
tap VoltageButton
tap PreLive/Start
look options
tap MirrorToggle
tap MirrorToggle
tap "Random lanes"
expect "Note Judgement Version 2"
tap Popup/"Cancel"
tap "Random lanes"
tap "Bluetooth"
tap BuiltInSpeakerToggle
tap LaneViewRate/Info
tap Popup/"Close"
tap NoteSpeed/Less
tap NoteSpeed/ResetButton
tap Popup/"OK"
tap PreLiveOptionView/OkButton
wait LiveStartCutin
pause 1
look start now
wait SingleLive
play notes
pause 19
look song now
tap PauseButton
look pause
tap "Retire"
look retire
tap "Cancel"
tap "Resume"
finish live
pause 1.5
look clear now
wait LiveResultScoreGauge
look result
