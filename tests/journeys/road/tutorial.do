# A new player's first hour, by taps alone: name, story, survey, draw, story, lesson, first live, home.
account new
include ../title/skip-intro.steps
tap StartButton
tap Popup/"OK"
expect Before you come aboard
tap Popup/Toggle
tap Popup/"Agree"
expect What should we call you?
look name
tap Popup/InputField
key SelectAll
type Marit
key Enter
tap Popup/"Confirm"
wait InGameQualityPopup
tap Popup/"OK"

wait MessageWindow within 120
pause 3
look first-story now
tap Menu/OpenButton
tap SkipButton

wait Survey within 120
expect "two in the morning"
look survey
tap "Nobody wanted to go home."
expect "sound to keep"
tap "A whole room coming in on the chorus"
expect "breaks"
tap "A patch. A bright one."
expect "ferry"
tap "Wherever the talking is"
expect "song has ended"
tap "A sore throat and a new friend"
pause 3
look unit
tap "Go with them"
tap Popup/"OK"

# The story of the band, then the first draw.
wait MessageWindow within 120
tap Menu/OpenButton
tap SkipButton
wait GachaTop within 120
look gacha
tap DrawButton
tap Popup/"Draw"
dismiss "Skip" or TapToNext until NormalFooter/OkButton within 200
look drawn
tap NormalFooter/OkButton
tap "Confirmation"
dismiss Popup/"Next" or Popup/"Close" until MessageWindow within 100
tap Menu/OpenButton
tap SkipButton
wait SingleMusicSelect within 100
expect take a lesson
look lesson-offer
tap Popup/"Take It"

wait SingleLive within 60
pause 12
look lesson now
finish live
wait LiveResultScoreGauge
tap "Next"
wait LiveResultScore
pause 6
look lesson-result
dismiss Popup/"OK" or Popup/"Close" or "Tap the screen" or StampCardPopup/"Next" or StampCardPopup/"Close" or "Next" until SingleMusicSelect within 100

wait SingleMusicSelect
absent ScoreRankingButton # nothing leads away
look songs
tap DecideButton
wait LiveDeckSelect
look deck
tap PreLive/Start
look options
tap PreLiveOptionView/OkButton
finish live
wait LiveResultScoreGauge
tap "Next"
wait LiveResultScore
dismiss Popup/"OK" or Popup/"Close" or "Tap the screen" or StampCardPopup/"Next" or StampCardPopup/"Close" or "Next" until MessageWindow within 100
pause 3
look last-story now
tap Menu/OpenButton
tap SkipButton
wait TipsPopUp
look tips
drag TipsPopUp left 700
tap Popup/"Close"
wait TutorialLiveModePopup
look live-modes
tap Popup/PrimaryButtonElement
tap "Home"

# The first missions are done, and an arrow leads to their rewards and on.
dismiss Popup/"Close" or NextButton or "Tap to continue" until "How was the Live?" within 60
look home
tap Popup/"OK"
wait TutorialNavigator
look missions
tap TutorialMissionBalloon
expect "Rewards"
dismiss Popup/"Close" until "Train a card"
wait TutorialNavigator
look first-training
tap BackButton
wait Home
expect Marit
wait TutorialNavigator

# The arrow is there again the next morning.
clock +1d
expect Collection Finished
dismiss Popup/"Close" or Popup/"OK" or "Tap to continue" or NextButton or AnimationSkipButton until TutorialNavigator
look next-morning
