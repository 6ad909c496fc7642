# What a new player can furnish the club with. Once bought, it is gone from the list.
open ExchangeShopList
tap Carousel/"Market"
pause 1
tap Shops/2
wait ExchangeShopTop
look chandlery
tap Items/0
look furniture
tap Popup/"Exchange"
tap Popup/"OK"
expect Exchanged!
look furnished
tap Popup/"OK"
look less
