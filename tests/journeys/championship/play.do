# A player joins a league, plays a set list, and sees the new score there and in the ranking.
open ChampionshipTop
wait ChampionshipTop
dismiss Popup/"Close" until "About the cup"
look top
tap MainTermView/SummaryButton
expect Both Shores Cup - Summary
look about
tap Popup/"Close"
tap SelectLeagueButton
wait ChampionshipLeagueSelect
look leagues
tap "About the leagues"
look about-leagues
tap Popup/"Close"
tap Leagues/B/LeagueSelectButton
look question
tap Popup/"OK"
wait ChampionshipTop
wait GoLiveButton
look joined
tap GoLiveButton
wait ChampionshipSetlistSelect
look setlists
tap "Both Quays"
wait ChampionshipDeckSelect
look deck
expect "Without assists"
tap OptionButton
wait OptionPopup
tap "Cancel"
tap StartButton
look start
tap Popup/"Start"
wait ChampionshipLive
pause 4
look live now
finish live
wait LiveResultScoreGauge
look gauge
expect Panel/"Technical score"
expect Panel/Number/"1,005,000"
tap "Next"
wait LiveResultScore
dismiss BottomButtonContainer/"No" until "Song Selection"
look score
tap "Song Selection"
wait ChampionshipSetlistSelect
expect 1005000
look played
tap ChampionshipSetlistCellView/InfoButton
look judgements
tap RankingButton
wait ChampionshipRanking
look ranking
tap "The leagues"
tap Popup/"Close"
back
wait ChampionshipSetlistSelect
back
wait ChampionshipTop
expect 1005000
