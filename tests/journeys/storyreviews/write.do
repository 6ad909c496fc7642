# Writing, editing and deleting one's own review.
account veteran
open CardReviews
tap SendReviewButton
disabled "Send"
tap InputField
type I read it twice <b>before</b> breakfast, and then once more aloud to the whole ferry queue.
key Enter
expect "Choose a number of stars."
look unrated
tap Star4
tap Star3
look write
tap "Send"
expect "Review Share"
look share
tap "Cancel"
disabled SendReviewButton
tap MoreReadButton
look own
tap UpdateButton
expect "Edit Comment"
tap Star5
tap SpoilerToggle
look edit
tap "Send"
absent SendReviewPopup
tap DeleteButton
look delete
tap BottomButtonContainer/"Delete"
absent UpdateButton
enabled SendReviewButton
