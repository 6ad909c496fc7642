# An account without boosts.
open LiveDeckSelect
tap BoostItemUseButton
expect "You have no boosts."
look none
