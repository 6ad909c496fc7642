# A long press on an item opens its details, where it becomes a favourite and gets a special effect.
account veteran
open ClubCustomize
tap "Monitor"
hold ItemList/"Signal Lamp Wall"
settle
tap FavoriteOnButton
tap SpecialButton
settle
look chosen
tap "Close"
settle
look favourite
hold ItemList/"Signal Lamp Wall"
tap FavoriteOffButton
tap "Close"
