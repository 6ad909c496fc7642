# Reading other players' reviews: pages, order, spoilers, likes and reports.
account veteran
open CardReviews
expect "1 / 2"
look board
tap PageRightButton
expect "2 / 2"
disabled PageRightButton
tap PageLeftButton
expect "1 / 2"
tap PageRightButton
tap SortFilterButton
tap "Sort by Like"
tap IsAscendingToggle
look sort
tap "Close"
expect "1 / 2"
tap LikeButton
look liked
tap SpoilerViewButton
tap ShowAllSpoilerButton
absent SpoilerBody
tap ReportButton
disabled "Send"
tap "Violent content"
look report
tap "Send"
expect "Reported"
tap ReportButton#2
tap "Other"
tap "Send"
wait SendOtherReportPopup
tap InputField
type It made me hungry.
key Enter
look other
tap "Send"
absent SendOtherReportPopup
look reported
