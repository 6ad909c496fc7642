# From home, past every kind of gacha.
account veteran
open Home
tap GachaButton
expect Audition Gacha!
pause 1
look audition-explained
tap Popup/"Close"
expect first draw of the day
look free
tap InfoButton
look overview
tap Popup/"Each card"
look odds
tap Popup/"Close"
tap PickupCardsButton
look featured
tap Popup/"Close"
tap CostumeButton
pause 2
look character
tap IllustChangeButton
pause 2
tap IllustChangeButton
tap CostumeButton
tap IllustChangeCoverButton
pause 2
