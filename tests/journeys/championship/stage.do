# The championship ends while its special stage is open, and the player returns to its own top.
account veteran
open ChampionshipTop
wait ChampionshipTop
dismiss Popup/"Close" until "About the cup"
hold CupLogoButton for 2
wait ChampionshipExhibitionTop
tap LiveButton
wait ChampionshipSetlistSelect
clock +43d
expect The event has ended.
tap Popup/"OK"
wait ChampionshipTop
expect Both Shores Cup
expect It is over
