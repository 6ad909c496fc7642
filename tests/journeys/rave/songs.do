# A party's song is chosen from the recordings, with the trends of the club at hand.
account veteran
clock event rave
open EventRaveDeckSelect
wait TipsPopUp
drag TipsPopUp left 700
tap Popup/"Close"
pause 1
tap Decks/A/MusicSelectButton
wait EventRaveMusicSelect
pause 2
look songs
tap NowHintCell/Jacket1
pause 1
look notice now unfinished
pause 3
look trend
tap Hints/CloseButton
pause 1
look details
tap OpenFilterButton
pause 1
look filter
tap CloseFilterButton
pause 1
tap OpenDisplayButton
pause 1
look layouts
tap "Grid"
tap CloseDisplayButton
pause 1
look grid
tap OpenDisplayButton
tap "Wheel"
tap CloseDisplayButton
pause 1
look wheel
tap DecideButton
wait EventRaveDeckSelect
