# A song is recorded for the club. From the result, the way leads to the recordings and into the lounge.
account veteran
clock event rave
open LiveModeSelect
pause 2
tap RecordingButton
wait TipsPopUp
drag TipsPopUp left 700
tap Popup/"Close"
pause 1
look trends
tap NowHintCell/Jacket1
pause 3
look hint
tap Hints/CloseButton
pause 1
look chart
tap OpenFilterButton
pause 1
look filter
tap CloseFilterButton
pause 1
tap DecideButton
wait LiveDeckSelect
dismiss TipsPopUp/"Close" or Popup/"Close" until PreLive/Start
tap PreLive/Start
tap PreLiveOptionView/OkButton
finish live
dismiss BottomButtonContainer/"No" or Popup/"OK" or Popup/"Close" or "Tap the screen" or StampCardPopup/"Next" or StampCardPopup/"Close" or "Next" until GoRaveButton within 100
pause 4
look result
tap "Member bonus"
look member-bonus
tap Popup/"Close"
tap RecordingMusicListButton
wait EventRaveMusicSelect
pause 2
absent DecideButton
look recordings
back
wait RecordingMusicSelect
pause 1
tap DecideButton
tap PreLive/Start
tap PreLiveOptionView/OkButton
finish live good
dismiss BottomButtonContainer/"No" or Popup/"OK" or Popup/"Close" or "Tap the screen" or StampCardPopup/"Next" or StampCardPopup/"Close" or "Next" until GoRaveButton within 100
pause 2
absent "New record!"
tap GoRaveButton
wait EventRaveDeckSelect
