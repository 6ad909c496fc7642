# Somebody who was trained in the growth event joins a run. What the SD card keeps becomes power on the board.
account veteran
clock event growth
open SugorokuMapSelect
tap "Round the Old Town"
dismiss Popup/"Close" or Popup/"OK" until SugorokuMainDeckEdit
tap Members/A/FrameButton
scroll ListView down to ListView/15
tap ListView/15
look member
tap DecideButton
look question
tap Popup/"OK"
look approval
tap Popup/"OK"
look converted
tap Popup/"Close"
wait SugorokuMainDeckEdit
look stronger
# The growth event sends the next SD card there, too.
open EventGrowthOverwriteParameter
tap ListView/LockButton#2
look raised
