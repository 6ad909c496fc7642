# The light that points at a button, on a screen and in a popup.
account veteran
open TutorialPointers
look screen
tap StoryButton
absent TutorialNavigator
open TutorialPointerInPopup
look popup
tap Popup/"OK"
