# Offers that are delivered later: parcels, and a flower stand with a comment.
account veteran
open ExchangeShopList
drag Carousel up 300
settle
tap Carousel/"Parcels"
pause 1
tap Shops/0
wait ExchangeShopTop
look parcels
tap Items/0
tap Popup/"Exchange"
tap Popup/"OK"
expect will be sent
look sent
tap Popup/"OK"
tap DeliveryScheduleButton
look deliveries
tap Popup/"Close"
tap BackButton
wait ExchangeShopList
pause 1
drag Carousel up 300
settle
tap Carousel/"Flowers"
pause 1
tap Shops/0
wait ExchangeShopTop
look flowers
tap Items/0
look comment
tap Popup/"Confirm"
look comment-confirm
tap Popup/"Exchange"
expect Exchange Completed
look flower-sent
tap Popup/"OK"
tap BackButton
wait ExchangeShopList
pause 1
tap Carousel/"Songs"
pause 1
tap Shops/0
wait MusicShop
