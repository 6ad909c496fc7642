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
include ../home/notices.steps
look home
