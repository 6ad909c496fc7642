account veteran
open SugorokuDeckSlots
look slots
