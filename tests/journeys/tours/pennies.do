# What the weekly tour earns.
account veteran
open QuestExchangePopupPreview
look offers
tap ListItemSmall#1
look exchange
