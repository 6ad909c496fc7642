account veteran
open PopupElements
look elements

open TipsPopUp
disabled "Close"
look tips
tap RightArrow
enabled "Close"
tap "Close"

open FullScreenPopup
look full-screen
back
absent "Choose items"

open ./Widgets.scene
tap Nickname
type Ilka
expect Nickname must be within
look widgets

open InSceneLoading
pause 1
look loading now
