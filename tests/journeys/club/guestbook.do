# The player's own guest book.
account veteran
open Club
tap Features/GuestBookButton
look first
tap ScoreLogView/NameText
wait UserProfile
back
wait GuestBook
tap ScoreToggleButton
tap SortButton
tap Head/NextArrow
look second
tap Head/PrevArrow
tap Head/NextArrow
tap DeleteButton
look delete
tap "Report and Delete"
look report
tap "Other"
tap "Send"
look reason
tap Popup/InputField
type Spam
key Enter
tap "Send"
settle
look deleted
