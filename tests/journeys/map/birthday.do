# Ilka's birthday: a flower stand from the shop, the hall with all stands, and its board.
account veteran
clock 04-12 15:30
open ExchangeShopList
drag Carousel up 300
settle
tap Carousel/"Flowers"
pause 1
tap Shops/0
wait ExchangeShopTop
tap Items/0
tap Popup/"Confirm"
tap Popup/"Exchange"
tap Popup/"OK"
restart
open Map
tap AreaMapButton
tap Symbol200/Button
look choice
tap "Ilka"
expect "From everyone"
look hall
tap PublicFlower/Button
look everyone
tap "Edit Comment"
tap InputField
key SelectAll
type Play it <loud>!
key Enter
look comment
tap "Confirm"
expect List/"Play it <loud>!"
tap "Close"
tap PrivateFlower/Button
wait ShareButton
look share
back
tap PrivateFlower/Button
tap CommentButton
tap InputField
key SelectAll
type Encore!
key Enter
tap "Confirm"
tap ShareButton
dismiss "OK"
absent ShareButton
tap TowerBoard/Button
look tower
tap "Close"
back
expect "Character Selection"
tap CloseButton
expect "Night Market"
