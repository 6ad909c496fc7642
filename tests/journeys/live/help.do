# The pages that explain the deck selection.
account veteran
open LiveDeckSelect
tap TitleHeader/TipsButton
look members
drag TipsPopUp left 700
look decks
drag TipsPopUp left 700
look voltage
drag TipsPopUp left 700
look options
drag TipsPopUp left 700
look recovery
drag TipsPopUp left 700
look series
tap Popup/"Close"
