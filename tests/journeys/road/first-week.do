# Somebody comes each day of the first week, and gets a costume, stamps, a member and a title. Before each move of the clock, the
# game's copy of the account is compared with the server's.
open Home
include ../home/notices.steps
tap ExchangeShopButton
wait ExchangeShopList
tap Carousel/"Market"
pause 1
tap Shops/1
wait ExchangeShopTop
tap CategoryTab/"Costume"
tap "The Market Apron"
tap Popup/"Exchange"
tap Popup/"OK"
expect Exchanged!
tap Popup/"OK"
tap CategoryTab/"Stamps"
tap Items/0
tap Popup/"Exchange"
tap Popup/"OK"
expect Exchanged!
tap Popup/"OK"

open Map
tap map_object_cat/Picture times 10
open MissionTop
tap DownArrow
settle
tap CategoryListView/10
expect "Stroke the harbour cat 10 times"
tap "Collect"
tap Popup/"Close"
open Home
include ../home/notices.steps
clock +1d
include ../home/notices.steps

clock +1d
dismiss Popup/"Close" or Popup/"OK" or "Tap to continue" or NextButton or AnimationSkipButton until Survey
tap "There will be another."
tap "A tool for every case"
tap "I ask whether they have eaten."
tap "Something still creaks."
tap "Play together"
tap Popup/"OK"
pause 3
tap at 0.5 0.5
pause 2
tap at 0.5 0.5
expect "Exit Character Matching"
tap Popup/"OK"
include ../home/notices.steps

clock +1d
include ../home/notices.steps
clock +1d
include ../home/notices.steps
clock +1d
include ../home/notices.steps
clock +1d
include ../home/notices.steps
open Honor
tap "DU Zova"
look title
