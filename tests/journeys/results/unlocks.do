# A newcomer's first songs raise their rank, which opens the grades.
open LiveDeckSelect
tap VoltageButton
drag VoltageSlider/Slider right 600
tap VoltageButton
tap PreLive/Start
tap PreLiveOptionView/OkButton
finish live
dismiss Popup/"OK" or Popup/"Close" or LiveResultCommon/"Next" until StampCardPopup within 60
tap StampGetButton
tap Popup/"Close"
tap StampCardPopup/"Close"
dismiss "No" or LiveResultCommon/"Next" until LiveResultExp within 60
expect Feature Unlocked!!!
look unlocked now
expect Rank 3: Grades
look grades
tap Popup/"OK"
