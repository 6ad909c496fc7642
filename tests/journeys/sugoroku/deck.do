# From the list of maps to the board, with members whom the player chooses.
account veteran
open SugorokuDeckSlots
look slots
open SugorokuMapSelect
look maps
tap "Round the Old Town"
look empty-deck
disabled NextButton
open SugorokuMainMemberSelect
tap ListView/1
look main-member
open SugorokuMainDeckEdit
look main-deck
tap Members/A
wait SugorokuMainMemberSelect
tap ListView/1
hold ListView/1
wait CardDetail
back
expect "Choose"
back
wait SugorokuMainDeckEdit
tap NextButton
look support-deck
tap Members/A
look support-member
back
tap NextButton
look no-support
tap Popup/"OK"
look last-question
tap Popup/"OK"
dismiss Popup/"Close" or Popup/"Next" until Hand
back
expect Run under way
look run
open SugorokuExcludedCharacters
look excluded
tap Popup/"OK"
open SugorokuLimitReached
look limit
tap Popup/"OK"
open SugorokuConversion
look conversion
tap Popup/"OK"
look approval
