# Whoever has no recordings is led from the lounge to the first one, and back with it.
clock event rave
open EventRaveDeckSelect
wait TipsPopUp
drag TipsPopUp left 700
tap Popup/"Close"
pause 1
tap Decks/A/MusicSelectButton
tap Popup/"OK"
wait TipsPopUp
drag TipsPopUp left 700
tap Popup/"Close"
pause 1
look trends
tap NowHintCell/Jacket1
pause 3
tap DecideButton
wait LiveDeckSelect
dismiss TipsPopUp/"Close" or Popup/"Close" until PreLive/Start
tap PreLive/Start
tap PreLiveOptionView/OkButton
finish live
dismiss BottomButtonContainer/"No" or Popup/"OK" or Popup/"Close" or "Tap the screen" or StampCardPopup/"Next" or StampCardPopup/"Close" or "Next" until GoRaveButton within 100
pause 3
look result
tap GoRaveButton
wait EventRaveDeckSelect
pause 1
tap Decks/A/MusicSelectButton
wait EventRaveMusicSelect
tap DecideButton
wait EventRaveDeckSelect
pause 1
look lounge
