# Ilka's birthday page, and home with the navigation card that is tried there.
account veteran
open Home
clock 04-12 9:00
open BirthdayPage
wait Popup
look question
tap "Experience"
settle
look page
tap NaviButton
tap NaviButton
tap NaviToggle
tap NaviToggle
tap "Birthday tour"
wait QuestMap
dismiss "Close" until "Start"
expect Ilka's Surprise Round
look tour
tap "Start"
tap PreLiveOptionView/OkButton
wait QuestLive
finish live
wait LiveResultScoreGauge
tap "Next"
wait LiveResultScore
dismiss BottomButtonContainer/"No" until "Next"
tap "Next"
wait QuestMap
dismiss Popup/"Close" until "Hide the Cake"
back
wait BirthdayPage
tap ExchangeShopButton
wait ExchangeShopTop
back
wait BirthdayPage
tap "Birthday draw"
wait GachaTop
dismiss Popup/"Close"
back
wait BirthdayPage
open Home
dismiss Popup/"Close" or Popup/"OK" until Map # the café
back
wait Home/UnitButton
include ../home/notices.steps
look home
