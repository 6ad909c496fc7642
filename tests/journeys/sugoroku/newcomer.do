# Nobody is fully grown yet, so there is no run, but a way back.
open SugorokuMapSelect
tap "To the Far Light"
wait SugorokuMainDeckEdit
tap Members/A
wait SugorokuMainMemberSelect
look nobody
tap DecideButton
wait SugorokuMainDeckEdit
disabled NextButton
back
wait SugorokuMapSelect
