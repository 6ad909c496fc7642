# The four tabs of the support page, and a mail about a question.
open SupportPopup
tap "Sound that lags"
look topics
tap "Opinions & Requests"
tap ErrorLogToggle
look opinion
tap "Cancel"
tap "Search by Keywords"
tap KeywordInput
type VOLTAGE
tap "How does voltage come back?"
look keyword
tap "Ask about this"
tap "I accept the privacy policy"
look contact
tap "Contact Us"
tap "Search by Category"
look categories
tap "FAQ for Playing (4)"
tap SortTypeButton
tap "Newest First"
look sort
tap "Close"
look category
tap "Search by Category"
expect "FAQ for Account (3)"
tap "Typical FAQ"
look typical
