account veteran
open Home
expect PresentIconButton/"5"
tap PresentIconButton
expect Sorry about the fog horn.
look box
tap Collect
expect You have received a gift!
tap Popup/"Close"
tap "Collected"
absent "No gifts have been received"
look collected
tap "Delivery Schedule"
expect Delivery Date
look deliveries
tap "Not Collected"
tap ReceiveAllButton
expect Collected all items.
look all
tap Popup/"Close"
expect There are no gifts to receive.
disabled ReceiveAllButton
look empty
tap Popup/"Close"
absent PresentIconButton/"5"
