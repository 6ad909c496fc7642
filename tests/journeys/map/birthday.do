# Ilka's birthday: the hall, its flower stands and its board.
account veteran
clock 2027-04-12 15:30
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
