# The set list of somebody else's club: its owner, its room, the song, and a word in the guest book.
account veteran
open Club
tap Features/VisitButton
dismiss RandomVisitButton or Features/VisitButton until MedleyView/PlayButton # not every club has a set list
tap MedleyView/PlayButton
wait MedleyDifficultySelect
look owner
tap "What stands there"
look items
tap "Close"
tap "Look at the room"
pause 2
look room now
tap at 0.5 0.5
settle
tap DecideButton
wait LiveDeckSelect
tap "Start"
tap "Start live"
finish live
wait LiveResultScoreGauge
pause 2
tap "Next"
dismiss Popup/"OK" or Popup/"Close" until StampCardPopup
tap StampGetButton
tap Popup/"Close"
tap StampCardPopup/"Next"
tap StampGetButton
tap Popup/"Close"
tap StampCardPopup/"Close"
wait SubmitScoreLogPopUp
settle
look log
tap Cells/CellBase
settle
look stamp
tap "Write"
dismiss BottomButtonContainer/"No" or Popup/"OK" or Popup/"Close" or BingoCardPanel/"Close" or "Next" until Buttons/Back
tap Buttons/Back
tap Features/GuestBookButton
wait GuestBook
expect Old Salt
look written
