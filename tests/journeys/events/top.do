# The bingo's top from the first visit to the results.
account veteran
open Home
tap EventView/"Event"
wait TipsPopUp
look first-visit
drag TipsPopUp left 700
drag TipsPopUp left 700
drag TipsPopUp left 700
tap Popup/"Close"
look top
tap GetFreeRewardButton
look free-reward
tap "Close"
absent GetFreeRewardButton
tap NextEpisodeView
wait ChapterSelect
expect Pear Wood
back
tap ExchangeShopButton
expect The Cake Counter
look exchange
back
tap BoxGachaButton
wait BoxGacha
back
wait EventTop
settle
clock +3d
expect Please wait for the result announcement.
look counting
clock +1d
expect Please wait for the next event.
look results
