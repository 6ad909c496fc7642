# After a song the club stays loaded. Screens with a camera of their own show nothing of it.
account veteran
clock event slot
open LiveDeckSelect
tap PreLive/Start
tap PreLiveOptionView/OkButton
finish live
wait LiveResultScoreGauge
open SlotSpin
wait Phases/Figure
look machine now
open CharacterSurvey
expect "ferry"
look survey
open ChampionshipTop
dismiss Popup/"Close" until "About the cup"
hold CupLogoButton for 2
wait ChampionshipExhibitionTop
pause 3
look cup now
open QuietDraw
wait Start
pause 1.5
look draw now
