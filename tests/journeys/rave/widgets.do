# What the screens of a rave share.
account veteran
clock event rave
open ./Widgets.scene
pause 2
look widgets
tap Music/TrendButtonBase#1
look hint
open RecordingBonus
look bonus
open RavePromotion
look resident
