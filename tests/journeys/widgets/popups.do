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

open PopupFrame
tap AroundElement#2
scroll ScrollElement down to "A kite"
tap "A kite"
look frame
tap Popup/"Close"
absent "Picnic on the quay"
