# From home to the night market: buys tickets, with every step that can be cancelled.
account veteran
open Home
tap ExchangeShopButton
wait ExchangeShopList
look shops
tap Carousel/"Market"
pause 1
tap Shops/0
wait ExchangeShopTop
look market
tap Items/"Draw Ticket"
look count
escape
absent Popup
tap Items/"Draw Ticket"
tap Popup/Plus
expect Popup/InputField/"2"
drag Count/Slider/Handle right 1200
look most
tap Popup/Minus
tap Popup/"Exchange"
look confirm
tap Popup/"OK"
expect Exchanged!
look result
tap Popup/"OK"
expect Items/"3"
tap Items/Price
look price now
scroll Items down to "Play Ticket"
look end
tap "Large Energy Drink"
tap Popup/"Exchange"
tap Popup/"OK"
expect Free diamonds will be consumed first
look diamonds
tap Popup/"Cancel"
tap Popup/"Cancel"
absent Popup
tap BackButton
wait ExchangeShopList
wait Shops/1
look back
