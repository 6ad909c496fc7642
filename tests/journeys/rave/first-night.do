# A newcomer's first night: the map, a club, a recording, and a first battle with it.
clock event rave
open LiveModeSelect
pause 1
tap EventTopButton
wait EventRaveMap
wait TipsPopUp
drag TipsPopUp left 700
tap Popup/"Close"
tap ObjectRect/Button#4
tap Popup/"Challenge"
wait EventTop
wait TipsPopUp
tap Popup/"Close"
pause 1
tap RaveButton
wait EventRaveDeckSelect
wait TipsPopUp
drag TipsPopUp left 700
tap Popup/"Close"
pause 1
tap AutoSetDeckButton
tap Popup/"OK"
wait RecordingMusicSelect
dismiss TipsPopUp/"Close" or Popup/"Close" until DecideButton
tap DecideButton
wait LiveDeckSelect
dismiss TipsPopUp/"Close" or Popup/"Close" until PreLive/Start
tap PreLive/Start
tap PreLiveOptionView/OkButton
finish live
dismiss BottomButtonContainer/"No" or Popup/"OK" or Popup/"Close" or "Tap the screen" or StampCardPopup/"Next" or StampCardPopup/"Close" or "Next" until GoRaveButton within 100
pause 3
look recorded
tap GoRaveButton
wait EventRaveDeckSelect
pause 1
tap AutoSetDeckButton
tap Popup/"OK"
pause 1
look decks
tap OpponentButton
pause 1
look opponents
tap TargetDecisionButton
tap Popup/"OK"
wait RaveAllResultScore within 60
dismiss TipsPopUp/"Close" or Popup/"OK" or Popup/"Close" or SkipAnimationButton until BackButton
pause 2
look results
tap BackButton
wait EventTop
pause 1
look grown
