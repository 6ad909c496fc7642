# Pictures of the club and of a set list, and an entry for a guest book.
account veteran
open Club
tap Campaigns/ButtonImage
look club
tap "Share"
settle
look shared
open SetlistSharePopup
look setlist
tap "Share"
settle
open SubmitScoreLogPopUp
look entry
tap at 0.05 0.8 # beside the stamps
settle
tap OpenButton
settle
tap OutsideButton
settle
tap OpenButton
settle
tap StampImage
settle
look stamp
tap EditCommentButton
type !
key Enter
settle
look comment
