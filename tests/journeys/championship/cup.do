# Who has played every set list holds the cup, and finds the special stage. The token for the finals is copied.
account veteran
open ChampionshipTop
wait ChampionshipTop
dismiss Popup/"Close" until "About the cup"
look veteran
tap EntryButton
look entry
tap TokenCopyButton
tap Popup/"OK"
tap Popup/"Close"
hold CupLogoButton for 2
wait ChampionshipExhibitionTop
look stage
tap LiveButton
wait ChampionshipSetlistSelect
look special
back
wait ChampionshipExhibitionTop
back
wait ChampionshipTop
