# The songs of a medley go into a set list of the club.
account veteran
open StoreMedley
look list
scroll MedleyEditListView down to "Store here"
look private
tap "Store here"
look stored
tap "Close"
